export interface SavedFile {
  path: string;
  name: string;
  mimeType?: string;
}

/** The phone's folder for downloads, which is kept when the app is uninstalled. */
export interface DownloadsFolder {
  /** Old phones ask the user for a permission. */
  mayAdd(): Promise<boolean>;
  /** Returns the path of the copy. */
  add(file: SavedFile): Promise<string | undefined>;
}
export declare const downloadsFolder: DownloadsFolder;

/** Old phones only list a download once the app has registered it. */
export interface DownloadManagerModule {
  addCompletedDownload(file: SavedFile): Promise<string | undefined>;
}
export declare const VendrixDownloadManagerNativeModule: DownloadManagerModule;

export interface FilePreviewModule {
  /** Opens a file in another app that can show it. */
  preview(path: string, mimeType?: string): Promise<void>;
}
export declare const MobileBridgeFilePreview: FilePreviewModule;
