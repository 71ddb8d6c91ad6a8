import {
  base64ToBytes,
  downloadsFolder,
  files,
  getDocument,
  MobileBridgeFilePreview,
  onceSeenFor,
  parseUrl,
  phone,
  type SavedFile,
  utf8ToBytes,
  uuid,
  VendrixDownloadManagerNativeModule,
} from '@ledgora/platform';
import type { DownloadRequest } from '@ledgora/platform/web-view';
import { isIdentityWebviewLoginUrl, isOwnIdentityPage } from '../auth/loginUrls';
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

/** Downloads that start within this time are handled as one batch. */
const BATCH_TIME = 1000;
/** Before this Android version, the system lists a download only if the app registers it. */
const SCOPED_STORAGE_VERSION = 29;

class LoginNeededError extends Error {}

function readDataUrl(url: string) {
  const [, kind] = /^data:([^,]*),/.exec(url) ?? [];
  if (kind === undefined) return undefined;
  const data = url.slice(url.indexOf(',') + 1);
  // Some pages don't escape a "%" in their text. A file in base64 usually has none, and may be long.
  const text = data.includes('%')
    ? decodeURIComponent(data.replace(/%(?![\da-f]{2})/gi, '%25'))
    : data;
  return {
    name: undefined,
    mimeType: kind.split(';')[0] || undefined,
    content: kind.endsWith(';base64') ? base64ToBytes(text) : utf8ToBytes(text),
  };
}

const endingOf = (name = '') => /\.\w{1,5}$/.exec(name)?.[0];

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

/** Saves a page's downloads and opens them. */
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

    /** Undefined if a login is required: by a 401 or a redirect to the login page. */
    async function ask({ url, userAgent, mimeType = MimeType.Html }: DownloadRequest) {
      const answer = await getDocument(url, userAgent);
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
      // Where the server sends no type, the phone reports an empty one.
      const mimeType = request.mimeType || document.mimeType;
      const ending =
        getExtensionFromMimeType(mimeType ?? '') ??
        // Where the phone can't read the server's name for the file, it makes one up that ends in ".bin".
        endingOf(document.name) ??
        endingOf(request.suggestedFilename) ??
        '';
      const name = uuid() + ending;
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

    /** The phone refuses a file while it shows another one, such as that of an earlier batch. */
    let previewed = Promise.resolve();
    async function preview({ path, mimeType }: SavedFile) {
      // For an app in the background the system shows no preview, and reports that the user closed it.
      await new Promise<void>((inFront) => onceSeenFor(0, inFront));
      if (isGone) return;
      await MobileBridgeFilePreview.preview(path, mimeType).catch(() =>
        screenManager.showDownloadFailure(),
      );
    }

    const collect = debounced(BATCH_TIME, async () => {
      const batch = running;
      running = [];
      const saved = await Promise.all(batch);
      screenManager.setDownloading(false);
      // The client was disposed: its user may have signed out, and the files are theirs.
      if (isGone) return;
      if (saved.includes(undefined)) screenManager.showDownloadFailure();
      const good = saved.filter((file) => file !== undefined);
      // Shows the first file, and all that the phone couldn't move to its downloads folder.
      for (const file of good.filter((file, i) => i === 0 || kept.has(file.path)))
        previewed = previewed.then(() => preview(file));
    });

    client.setDownloadRequestHandler(async (request) => {
      const page = client.pageUrl();
      if (!client.isTrusted(page) && !isOwnIdentityPage(page)) return;
      screenManager.setDownloading(true);
      if (await downloadsFolder.mayAdd().catch(() => false)) {
        running.push(download(request));
        collect.request();
      } else screenManager.setDownloading(false);
    });

    return {
      dispose() {
        isGone = true;
        collect.cancel();
        client.setDownloadRequestHandler();
        // The user's own copies are in the downloads folder. The app that is showing a file still needs it.
        void previewed.then(() => {
          for (const path of kept) void files.unlink(path).catch(() => {});
        });
      },
    };
  }
}
