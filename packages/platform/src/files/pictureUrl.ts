/** The address at which an image view can load a picture, from a server or from the app's files. */
export declare function pictureUrl(url: string): string;
