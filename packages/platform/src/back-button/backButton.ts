export interface BackButton {
  /**
   * The handler that was added last is called first. One that returns true has handled the press;
   * if none does, the app goes back one screen.
   */
  onPress(handler: () => boolean): () => void;
}
export declare const backButton: BackButton;
