import type { HeaderLeft, HeaderRight, MobileBridgeHost } from '../types/host';
import type { Modal } from '../types/page';
import { MobileBridgeModalScreen } from './MobileBridgeModalScreen';
import { MobileBridgePageScreen } from './MobileBridgePageScreen';
import { MobileBridgeScreenStack } from './MobileBridgeScreenStack';
import { ScreenManager } from './ScreenManager';

/** The host of a screen, with the current state of its header and overlay. */
function createHost(more: Partial<MobileBridgeHost> = {}) {
  const shown: {
    title?: string;
    left?: HeaderLeft;
    right?: HeaderRight;
    isHidden?: boolean;
    isBlocked?: boolean;
    isFocused?: boolean;
  } = {};
  const goBack = jest.fn();
  const host: MobileBridgeHost = {
    goBack,
    dismissModal() {},
    popToTop() {},
    pop() {},
    pushScreen() {},
    presentScreen() {},
    isFirstModalScreen: () => false,
    setHeaderTitle: (title) => void (shown.title = title),
    setHeaderLeft: (item) => void (shown.left = item),
    setHeaderRight: (item) => void (shown.right = item),
    showHeader: (isShown) => void (shown.isHidden = !isShown),
    setDirty() {},
    setBlocking: (isBlocked) => void (shown.isBlocked = isBlocked),
    setFocused: (isFocused) => void (shown.isFocused = isFocused),
    showUnsavedChangesAlert() {},
    triggerHapticFeedback() {},
    ...more,
  };
  return { host, shown, goBack };
}

const pathname = '/store/harbor/products/5';
function createPage(more?: Partial<MobileBridgeHost>) {
  const app = createHost(more);
  return { ...app, page: new MobileBridgePageScreen('client', pathname, 1, app.host, {}) };
}

test('while a form has unsaved changes, its buttons replace the header’s others', async () => {
  const { page, shown, goBack } = createPage();
  page.setTitleBar({ title: 'Sail', primaryAction: { type: 'button' } });
  expect(shown).toMatchObject({ title: 'Sail', right: { __type: 'contextualSaveBar' } });
  expect(shown.left?.action).toBeUndefined();

  const save = jest.fn().mockRejectedValue(new Error('The other side has gone.'));
  page.setContextualSaveBar({ saveAction: { onAction: save, loading: true } });
  page.setTitleBar({ title: 'Sail 2', primaryAction: { type: 'button' } });
  expect(shown).toMatchObject({
    title: 'Sail 2',
    left: { action: 'cancel' },
    right: { __type: 'save', loading: true },
    isBlocked: true,
  });
  if (shown.right?.__type === 'save') await shown.right.onPress();
  expect(save).toHaveBeenCalledTimes(1);
  await shown.left?.onPress?.();
  expect(goBack).toHaveBeenCalledTimes(1);

  page.setContextualSaveBar({ saveAction: { onAction: save, disabled: true } });
  page.setTitleBar({ title: 'Sail', primaryAction: { type: 'button' } });
  expect(shown).toMatchObject({
    left: { action: 'cancel' },
    right: { __type: 'contextualSaveBar' },
    isBlocked: false,
  });

  page.updatePathname('/store/harbor/products/6');
  expect(page.dirty).toBe(false);
});

test('a page with its own discard action receives the call, with its latest state', async () => {
  const { page, shown, goBack } = createPage();
  const [former, latest] = [jest.fn(), jest.fn()];
  const bar = (onAction: jest.Mock) => ({ useDiscardAction: true, discardAction: { onAction } });
  page.setContextualSaveBar(bar(former));
  page.setContextualSaveBar(bar(latest), false);
  await shown.left?.onPress?.();
  expect([former, latest, goBack].map((fn) => fn.mock.calls.length)).toEqual([0, 1, 0]);
});

test('a page can hide the header and show it again', () => {
  const { page, shown } = createPage();
  page.setTitleBar({ title: 'Editor', navigationHidden: true });
  page.setTitleBar({ title: 'Still editing' });
  expect(shown.isHidden).toBe(true);
  page.setTitleBar({ title: 'Sail', navigationHidden: false });
  expect(shown).toMatchObject({ isHidden: false, title: 'Sail' });
});

test('a header with the app’s own parts isn’t changed by the page', () => {
  const left = { action: 'close' } as const;
  const { page, shown } = createPage({ defaultHeaderLeft: left, defaultHeaderTitle: 'Assistant' });
  page.setTitleBar({ title: 'Sail' });
  page.setContextualSaveBar({ saveAction: { onAction: jest.fn() } });
  expect(shown.left).toBe(left);
  expect([shown.title, shown.right]).toEqual(['Assistant', undefined]);
});

test.each<[string, Modal, HeaderLeft['action'], string | undefined]>([
  ['can be saved', { primaryAction: { type: 'save' } }, 'cancel', 'save'],
  ['has another button', { primaryAction: { type: 'add' } }, 'cancel', 'custom'],
  ["can't be saved yet", { primaryAction: { type: 'save', disabled: true } }, 'close', undefined],
  ['says it is clean', { primaryAction: { type: 'save' }, dirty: false }, 'close', undefined],
  ['has a title bar', { useAsTitleBar: true }, 'close', 'contextualSaveBar'],
])('a modal that %s', (_what, modal, left, right) => {
  const { host, shown } = createHost();
  const navigation = { page: 0, navigation: 'PUSH', onAppear: jest.fn(), onDisappear: jest.fn() };
  const place = ['client', pathname, 1, host, {}] as const;
  const screen = new MobileBridgeModalScreen(...place, {}, { ...navigation, navigation: 'PUSH' });
  screen.setModal(modal);
  expect([shown.left?.action, shown.right?.__type]).toEqual([left, right]);
});

test('a page’s messages reach the screen that shows it, and the last screen keeps the web view', () => {
  const [root, twin] = [createHost(), createPage()];
  const stack = new MobileBridgeScreenStack('client', 1, pathname, root.host, {});
  const manager = new ScreenManager();
  manager.mobileBridgeStack = stack;
  stack.push(twin.page);
  expect([root.shown.isFocused, twin.shown.isFocused]).toEqual([false, true]);

  manager.setTitleBar({ pathname, titleBar: { title: 'Lower' } });
  manager.setTitleBar({ pathname: '/elsewhere', titleBar: { title: 'Top' } });
  expect([root.shown.title, twin.shown.title]).toEqual(['Lower', 'Top']);
  manager.setBlocking(true);
  expect([root.shown.isBlocked, twin.shown.isBlocked]).toEqual([undefined, true]);
  manager.setBlocking(false);
  expect([root.shown.isBlocked, twin.shown.isBlocked]).toEqual([false, false]);

  // The header changes only when its screen is on top again.
  const contextualSaveBar = { saveAction: { onAction: jest.fn() } };
  manager.setContextualSaveBar({ pathname, contextualSaveBar });
  expect(root.shown.left?.action).toBeUndefined();

  expect(stack.popMultiple(0)).toEqual([]);
  expect(stack.pop()).toBe(twin.page);
  expect([root.shown.isFocused, twin.shown.isFocused]).toEqual([true, false]);
  expect(stack.popMultiple(5)).toHaveLength(1);
  expect(stack.peek()).toBeUndefined();
});
