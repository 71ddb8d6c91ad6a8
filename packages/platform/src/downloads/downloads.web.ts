import { alert } from '../alert/alert';
import { simulatedFiles } from '../files/simulatedFiles';
import type { DownloadManagerModule, DownloadsFolder, FilePreviewModule } from './downloads';
import { previewedFile } from './simulatedDownloads';

export const downloadsFolder: DownloadsFolder = {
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
