import { alert } from '../alert/alert';
import { simulatedFiles } from '../files/simulatedFiles';
import { permissions } from '../permissions/permissions';
import { phone } from '../phone/phone';
import type { DownloadManagerModule, DownloadsFolder, FilePreviewModule } from './downloads';
import { previewedFile } from './simulatedDownloads';

/** From this Android version on, an app may add files to the downloads folder without a permission. */
const SCOPED_STORAGE_VERSION = 29;

export const downloadsFolder: DownloadsFolder = {
  async mayAdd() {
    if (phone.version >= SCOPED_STORAGE_VERSION) return true;
    return (await permissions.request('storage')) === 'granted';
  },
  async add({ path, name }) {
    const content = simulatedFiles.get()[path];
    if (!content) return undefined;
    const copy = `file:///phone/Download/${name}`;
    simulatedFiles.set({ ...simulatedFiles.get(), [copy]: content });
    return copy;
  },
};

export const VendrixDownloadManagerNativeModule: DownloadManagerModule = {
  addCompletedDownload: async ({ path }) => path,
};

export const MobileBridgeFilePreview: FilePreviewModule = {
  async preview(path, mimeType) {
    previewedFile.set(path);
    const size = simulatedFiles.get()[path]?.length ?? 0;
    alert(
      'Downloaded file',
      `A phone shows it here: ${mimeType ?? 'unknown kind'}, ${size} bytes.`,
    );
  },
};
