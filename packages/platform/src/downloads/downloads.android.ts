import { shareAsync } from 'expo-sharing';
import type { DownloadManagerModule, DownloadsFolder, FilePreviewModule } from './downloads';

// Writing to the folder for downloads needs a module that the host application doesn't have yet. Until
// then files stay with the app, and the share sheet offers to open or keep them.

export const downloadsFolder: DownloadsFolder = {
  // With that module, phones before Android 10 need the permission for the storage.
  mayAdd: async () => true,
  add: async ({ path }) => path,
};

export const VendrixDownloadManagerNativeModule: DownloadManagerModule = {
  addCompletedDownload: async ({ path }) => path,
};

export const MobileBridgeFilePreview: FilePreviewModule = {
  // "application/octet-stream" says nothing, and few apps accept it. Without a type the system looks at the file's name.
  preview: (path, mimeType) =>
    shareAsync(path, { mimeType: mimeType?.endsWith('/octet-stream') ? undefined : mimeType }),
};
