import {
  ChatOpenSource,
  type MobileBridgeClient,
  release,
  retain,
  WebViewStateHelpers,
} from '@ledgora/mobile-bridge';
import { Observability } from '@ledgora/observability';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { getKivaroPageContext, useOwnScreen } from '#core/navigation';
import { handleKivaroNavigate } from './handleKivaroNavigate';
import { chatBodyScript } from './pageScripts';

interface Chat {
  onChatOpen?(source: ChatOpenSource): unknown;
  onChatClose?(): unknown;
}

/**
 * One opening of the screen. The page may still call the functions that it got from an earlier one.
 */
interface Visit {
  isOpen: boolean;
  setChat(chat: Chat): void;
}

const CHAT_BODY_DELAY = 1000;

/** Ignores errors, since the page may have been closed or reloaded meanwhile. */
const callPage = async (run: () => unknown) => {
  try {
    await run();
  } catch {}
};

/**
 * Starts the assistant in its page and lets it use the app. Returns 0 until its chat is ready, and
 * a new number for each chat: after a reload the page has lost what it was sent before.
 */
export function useAssistant(client: MobileBridgeClient | undefined): number {
  const navigation = useNavigation();
  const { close } = useOwnScreen();
  const [chatNumber, setChatNumber] = useState(0);

  const start = useEffectEvent(async (assistant: unknown, visit: Visit) => {
    try {
      await (assistant as { init(callbacks: object): unknown }).init({
        setChat: visit.setChat,
        setKivaroData() {},
        getKivaroPageContext,
        executeFormCommands() {},
        // After the user has closed the assistant, it must not open other pages.
        navigate: (target: unknown) =>
          visit.isOpen ? handleKivaroNavigate(target, navigation) : undefined,
        closeKivaro: close,
        isKivaroEverywhereEnabled: false,
      });
    } catch (error) {
      Observability.logger.error({
        tags: ['kivaro', 'init'],
        message: 'kivaro.init failed',
        error,
      });
    }
  });

  useEffect(() => {
    if (!client) return;
    let chat: Chat | undefined;
    const timers: ReturnType<typeof setTimeout>[] = [];
    const visit: Visit = {
      isOpen: true,
      setChat(next) {
        if (!visit.isOpen || !next) return;
        retain(next);
        release(chat);
        chat = next;
        setChatNumber((last) => last + 1);
        // A chat that comes after the time limit replaces the error.
        const { webViewState } = client.state;
        if (WebViewStateHelpers.isError(webViewState.peek())) webViewState.value = 'idle';
        // The page may still have the chat of an earlier visit open.
        void callPage(() => next.onChatClose?.());
        void callPage(() => next.onChatOpen?.(ChatOpenSource.InApp));
      },
    };
    const unsubscribe = client.kivaro.subscribe((assistant) => {
      if (!assistant) return;
      void start(assistant, visit);
      timers.push(setTimeout(() => client.injectJavaScript(chatBodyScript), CHAT_BODY_DELAY));
    });
    return () => {
      visit.isOpen = false;
      unsubscribe();
      timers.forEach(clearTimeout);
      const last = chat;
      void callPage(() => last?.onChatClose?.()).then(() => release(last));
      setChatNumber(0);
    };
  }, [client]);
  return chatNumber;
}
