/*
 * Fills a screen with a `NewsList` and an optional bar. The list's props pass through, except for
 * two that are decided here: `isActive` follows the focus of the screen, and the empty notice is
 * built from `emptyText`.
 */
import type { ComponentProps, ReactNode } from 'react';
import { View } from 'react-native';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import type { PlainTextKey } from '@/I18n/translator';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { EmptyListNotice } from './EmptyListNotice';
import { NewsList } from './NewsList';

type Props = Omit<ComponentProps<typeof NewsList>, 'isActive' | 'emptyNotice'> & {
  /** Shown if the list is empty. The default text is about articles. */
  emptyText?: PlainTextKey;
  /** A bar below the list. */
  children?: ReactNode;
};

/** A screen that consists of one list. */
export function ListScreen({ emptyText, children, ...list }: Props) {
  const style = useThemeStyle(styles);
  const isFocused = useIsScreenFocused();
  // Without `emptyText`, `emptyNotice` is undefined and the choice of a notice is left to
  // `NewsList`.
  return (
    <View style={style.screen}>
      <View style={style.list}>
        <NewsList
          {...list}
          isActive={isFocused}
          emptyNotice={emptyText && <EmptyListNotice text={emptyText} />}
        />
        <ToastContainer />
      </View>
      {children}
    </View>
  );
}

/**
 * The inner `flex: 1` gives the list the height that the bar leaves over, and the padding keeps
 * both above the bottom edge.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: {
    flex: 1,
    paddingBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: colors.background,
  },
  list: { flex: 1 },
}));
