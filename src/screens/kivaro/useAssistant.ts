import { ChatOpenSource, type MobileBridgeClient, release, retain } from '@ledgora/mobile-bridge';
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

/** From when the screen opens until it closes. The page may still use the functions of an earlier one. */
interface Visit {
  isOpen: boolean;
  setChat(chat: Chat): void;
}

const CHAT_BODY_DELAY = 1000;

/** The page may have gone meanwhile; then nobody needs to hear it. */
const tell = async (say: () => unknown) => {
  try {
    await say();
  } catch {}
};

/**
 * Starts the assistant in its page and lets it use the app. Gives 0 until its chat is there, and another
 * number for each chat: a page that was loaded anew knows nothing of what the one before was told.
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
        // Whoever has put the assistant away is busy with something else by now.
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
        // The page may still hold the chat of an earlier visit open.
        void tell(() => next.onChatClose?.());
        void tell(() => next.onChatOpen?.(ChatOpenSource.InApp));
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
      void tell(() => last?.onChatClose?.()).then(() => release(last));
      setChatNumber(0);
    };
  }, [client]);
  return chatNumber;
}
