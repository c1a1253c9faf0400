/*
 * Wraps a row of the bookmark list with a checkbox for the edit mode. The component holds no
 * selection itself: it reads the flag from the bookmark slice and dispatches a toggle, and the new
 * state comes back through the selector.
 */
import type { ReactNode } from 'react';
import { Image, Pressable, View } from 'react-native';
import { useDispatch, useSelector } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { BookmarkActions } from './BookmarkRedux';

/**
 * `children` is a function, so the wrapped item can use the same toggle as its press handler.
 */
type Props = { bookmarkId: string; title: string; children: (toggle: () => void) => ReactNode };

/** A bookmark with a checkbox. A tap on the bookmark or its checkbox toggles the selection. */
export function SelectableBookmark({ bookmarkId, title, children }: Props) {
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const isSelected = useSelector(({ bookmark }) =>
    bookmark.articles.some(
      ({ id, isSelectedForRemove }) => isSelectedForRemove && id === bookmarkId,
    ),
  );
  // An ID that is missing from the slice's `articles` changes nothing, and the row stays unticked.
  const toggle = () => dispatch(BookmarkActions.toggleBookmarkArticleIsSelected(bookmarkId));
  return (
    <View style={style.row}>
      <Pressable
        role="checkbox"
        aria-checked={isSelected}
        aria-label={title}
        onPress={toggle}
        style={style.checkbox}
      >
        <Image
          source={isSelected ? Images.radioOn : Images.radioOff}
          style={isSelected ? style.selected : style.notSelected}
        />
      </Pressable>
      <View style={style.item}>{children(toggle)}</View>
    </View>
  );
}

const icon = { width: 24, height: 24 };

const styles = StyleFactory.createStyle(({ colors }) => ({
  row: { flexDirection: 'row', backgroundColor: colors.background },
  checkbox: { justifyContent: 'center', paddingHorizontal: 16 },
  selected: icon,
  notSelected: { ...icon, tintColor: colors.secondaryText2 },
  item: { flex: 1 },
}));
