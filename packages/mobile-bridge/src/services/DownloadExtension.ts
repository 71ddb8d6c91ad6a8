import { isIdentityHost } from '@ledgora/identity';
import {
  base64ToBytes,
  downloadsFolder,
  files,
  getDocument,
  MobileBridgeFilePreview,
  permissions,
  phone,
  type SavedFile,
  uuid,
  VendrixDownloadManagerNativeModule,
} from '@ledgora/platform';
import type { DownloadRequest } from '@ledgora/platform/web-view';
import { parseUrl } from '../addresses/adminUrls';
import { isIdentityWebviewLoginUrl } from '../auth/loginUrls';
import { debounced } from '../flows/debounced';
import type { BaseWebViewClient, Extendable } from '../types/client';
import { type MobileBridgeEventType, MobileBridgeStandardEvent } from '../types/events';
import type {
  AdminStateMembers,
  AnalyticsMembers,
  AuthMembers,
  FlowManagerMembers,
} from '../types/members';
import { getExtensionFromMimeType, MimeType } from './mimeTypes';

/** Downloads that begin within this time of each other are shown together. */
const BATCH_TIME = 1000;
/** From here on an app may add files to the folder for downloads without asking. */
const SCOPED_STORAGE_VERSION = 29;

class LoginNeededError extends Error {}

function readDataUrl(url: string) {
  const [, mimeType, data] = /^data:(\w+\/\w+);base64,(.*)$/s.exec(url) ?? [];
  if (!mimeType || data === undefined) return undefined;
  return { mimeType, content: base64ToBytes(data) };
}

/** The identity service's own pages, where people get what it knows of them. */
const isOwnIdentityPage = (url: string) =>
  isIdentityHost(url) && parseUrl(url)?.protocol === 'https:';

async function mayStore(): Promise<boolean> {
  if (phone.version >= SCOPED_STORAGE_VERSION) return true;
  return (await permissions.request('storage')) === 'granted';
}

async function publish(file: SavedFile): Promise<SavedFile | undefined> {
  if (!file.mimeType) return file;
  const copy = await downloadsFolder.add(file);
  const path =
    copy && phone.version < SCOPED_STORAGE_VERSION
      ? await VendrixDownloadManagerNativeModule.addCompletedDownload({ ...file, path: copy })
      : copy;
  return path ? { ...file, path } : undefined;
}

type Client = Extendable<
  BaseWebViewClient & AnalyticsMembers & AdminStateMembers & AuthMembers & FlowManagerMembers
>;

/** Keeps the files that a page offers, and shows them. */
export class DownloadExtension {
  extend(client: Client): { dispose(): void } {
    const { screenManager } = client.flowManager;
    let running: Promise<SavedFile | undefined>[] = [];
    let isGone = false;
    const kept = new Set<string>();

    const isLogin = (url: string) => {
      const { protocol, host, pathname = '' } = parseUrl(url) ?? {};
      const isShopLogin =
        protocol === 'https:' &&
        host === client.state.shopDomain.peek() &&
        pathname.startsWith('/admin/auth/login');
      return isShopLogin || isIdentityWebviewLoginUrl(url);
    };

    /** Nothing while the server wants somebody to sign in first; it may say so by its login's page. */
    async function ask({ url, mimeType = MimeType.Html }: DownloadRequest) {
      const answer = await getDocument(url);
      if (answer.status === 401 || isLogin(answer.url)) return undefined;
      if (answer.status >= 400) throw new Error(`The answer had the status ${answer.status}`);
      const isPage = answer.mimeType === MimeType.Html && mimeType !== MimeType.Html;
      return isPage ? undefined : answer;
    }
    async function askAgain(request: DownloadRequest) {
      await client.signInWebViews();
      const answer = await ask(request);
      if (!answer) throw new Error('Nobody who has signed in gets it');
      return answer;
    }

    async function save(request: DownloadRequest): Promise<SavedFile> {
      if (isLogin(request.url)) throw new LoginNeededError();
      const document =
        readDataUrl(request.url) ?? (await ask(request)) ?? (await askAgain(request));
      if (isGone) throw new Error('The client has gone');
      const { mimeType = document.mimeType } = request;
      const name = uuid() + (getExtensionFromMimeType(mimeType ?? '') ?? '');
      const path = files.folder + name;
      kept.add(path);
      await files.write(path, document.content);
      return { path, name, mimeType };
    }

    async function download(request: DownloadRequest): Promise<SavedFile | undefined> {
      const payload = { pathname: screenManager.mobileBridgeStack?.peek()?.pathname };
      const track = (type: MobileBridgeEventType) =>
        client.analytics.peek()?.trackEvent({ type, payload });
      track(MobileBridgeStandardEvent.DOWNLOAD_ATTEMPT);
      try {
        const file = await publish(await save(request));
        if (!file) throw new Error('The file was not kept');
        track(MobileBridgeStandardEvent.DOWNLOAD_SUCCESS);
        return file;
      } catch (error) {
        track(
          error instanceof LoginNeededError
            ? MobileBridgeStandardEvent.DOWNLOAD_AUTHENTICATION_FAILED
            : MobileBridgeStandardEvent.DOWNLOAD_FAILURE,
        );
        return undefined;
      }
    }

    const collect = debounced(BATCH_TIME, async () => {
      const batch = running;
      running = [];
      const saved = await Promise.all(batch);
      screenManager.setBlocking(false);
      // The files belong to whoever used the client, and they may have signed out.
      if (isGone) return;
      if (saved.includes(undefined)) screenManager.showDownloadFailure();
      const first = saved.find((file) => file !== undefined);
      if (first)
        await MobileBridgeFilePreview.preview(first.path, first.mimeType).catch(() =>
          screenManager.showDownloadFailure(),
        );
    });

    client.setDownloadRequestHandler(async (request) => {
      const page = client.pageUrl();
      if (!client.mayTalk(page) && !isOwnIdentityPage(page)) return;
      screenManager.setBlocking(true);
      if (await mayStore().catch(() => false)) {
        running.push(download(request));
        collect.request();
      } else screenManager.setBlocking(false);
    });

    return {
      dispose() {
        isGone = true;
        collect.cancel();
        client.setDownloadRequestHandler();
        // The person's own copies lie in the folder for downloads.
        for (const path of kept) void files.unlink(path).catch(() => {});
      },
    };
  }
}
