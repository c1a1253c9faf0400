/**
 * The state of the store. Each slice adds its own key:
 *
 *   declare module '@/Store/state' {
 *     interface StoreState { hotTags: HotTagsState }
 *   }
 */
export interface StoreState {
  ui: UiState;
}

/** For slices below `ui`, such as `ui.app`. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the slices
export interface UiState {}
