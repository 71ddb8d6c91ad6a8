import type { BaseWebViewClient } from '../types/client';
import { type MobileBridgeEvent, MobileBridgeStandardEvent } from '../types/events';
import type { AdminStateMembers, FlowManagerMembers } from '../types/members';
import type { CallContext, Modal, ModalNavigation } from '../types/page';

type Client = Pick<BaseWebViewClient, 'id'> & AdminStateMembers & FlowManagerMembers;

/** Opens, updates or (with null) closes the page's modal. */
export async function handleModalUpdate(
  modal: Modal | null,
  { pathname, modalId }: CallContext,
  client: Client,
): Promise<void> {
  const { flowManager, state } = client;
  const { screenManager } = flowManager;
  const previous = screenManager.modal(modalId);
  const owner = screenManager.findModalScreen(modalId);
  if (!previous && owner && modalId) {
    owner.modal = modal ?? undefined;
    return;
  }

  if (modal) {
    screenManager.setModal(modal);
    const isNextPage = previous !== undefined && previous.title !== modal.title;
    const isPaged = screenManager.mobileBridgeStack?.peek()?.isPagedModal;
    if (isPaged && isNextPage && state.webViewState.peek() === 'loading')
      setTimeout(client.transitionToIdle, 350);
  }
  const isClosed = modal ? previous?.open && !modal.open : previous?.open || previous?.visible;
  // While the page goes back, the user already sees the previous one.
  const page = screenManager.mobileBridgeStack?.getAll().findLast((one) => !one.isPagedModal);
  const isLeft = state.webViewState.peek() === 'popping' && page?.pathname !== pathname;
  if (isClosed) await flowManager.dismissFromWeb(pathname, modalId);
  else if (modal?.open && !previous?.open && !isLeft) {
    state.webViewState.value = 'loading';
    await flowManager.presentFlow({ pathname, modal });
  }
}

/** Navigates between the pages of a modal. */
export async function handleModalNavigationUpdate(
  modalNavigation: ModalNavigation,
  client: Client,
  trackEvent?: (event: MobileBridgeEvent) => void,
): Promise<void> {
  const { navigation, page } = modalNavigation;
  const pathname = String(page);
  if (navigation === 'PUSH') {
    trackEvent?.({ type: MobileBridgeStandardEvent.PAGED_MODAL_PUSHED, payload: { pathname } });
    client.state.webViewState.value = 'loading';
    await client.flowManager.pushFlow({ pathname, modalNavigation });
  } else if (navigation === 'POP') {
    trackEvent?.({ type: MobileBridgeStandardEvent.PAGED_MODAL_POPPED, payload: { pathname } });
    await client.flowManager.popFromWeb(page);
  }
  modalNavigation.onAppear().catch(() => {});
  if (navigation === 'PUSH') setTimeout(client.transitionToIdle, 800);
}
