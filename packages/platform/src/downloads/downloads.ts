export interface SavedFile {
  path: string;
  name: string;
  mimeType?: string;
}

/** The phone's folder for downloads, which outlives the app. */
export interface DownloadsFolder {
  /** Gives the path of the copy. */
  add(file: SavedFile): Promise<string | undefined>;
}
export declare const downloadsFolder: DownloadsFolder;

/** Old phones list a download only once the app has told them of it. */
export interface DownloadManagerModule {
  addCompletedDownload(file: SavedFile): Promise<string | undefined>;
}
export declare const VendrixDownloadManagerNativeModule: DownloadManagerModule;

export interface FilePreviewModule {
  /** Shows a file in whatever app of the phone can read it. */
  preview(path: string, mimeType?: string): Promise<void>;
}
export declare const MobileBridgeFilePreview: FilePreviewModule;
