import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';

/** Shared styles of the screens that edit the profile. */
export const editorStyles = StyleFactory.createStyle(({ colors }) => ({
  screen: {
    flex: 1,
    marginBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: colors.background,
  },
  mark: { width: 24, height: 24, marginRight: 8 },
}));
