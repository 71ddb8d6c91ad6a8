/** Where an image view finds a picture: on a server, or in a file of the app. */
export declare function pictureUrl(url: string): string;
