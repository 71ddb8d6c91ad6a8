export type AppStateName = 'active' | 'background' | 'inactive';

export interface AppState {
  readonly current: AppStateName;
  onChange(listener: (state: AppStateName) => void): () => void;
}
export declare const appState: AppState;
