/**
 * The whole state. Each slice adds its own key where it is declared:
 *
 *   declare module '@/Store/state' {
 *     interface StoreState { hotTags: HotTagsState }
 *   }
 */
export interface StoreState {
  ui: UiState;
}

/** Slices that live one level down, as `ui.app`, add theirs here. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the slices
export interface UiState {}
