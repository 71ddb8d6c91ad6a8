export interface BackButton {
  /**
   * The handler added last is asked first; one that returns true has dealt with the press. What
   * nobody deals with goes back one screen.
   */
  onPress(handler: () => boolean): () => void;
}
export declare const backButton: BackButton;
