interface KivaroState {
  /** The id of the web view that keeps the assistant's page loaded. */
  clientId?: string;
}

let state: KivaroState = {};

export const getKivaroState = () => state;
export function setKivaroState(next: KivaroState) {
  state = next;
}
export const resetKivaroState = () => setKivaroState({});
