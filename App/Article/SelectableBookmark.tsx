/*
 * Places a checkbox beside an article's list item. The checkbox and the item share one press
 * handler, so the whole row reacts in the same way. The caller passes the props of the list item
 * except `onPressItem`, which is set here.
 */
import type { ComponentProps } from 'react';
import { Image, Pressable, View } from 'react-native';
import { ArticleItem } from '@/Lists';
import { useDispatch, useSelector } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { BookmarkActions } from './BookmarkRedux';

/** A bookmark behind its checkbox; a tap on either marks it. */
export function SelectableBookmark(item: Omit<ComponentProps<typeof ArticleItem>, 'onPressItem'>) {
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { articleId, title } = item.article;
  const isMarked = useSelector(({ bookmark }) =>
    bookmark.articles.some(
      ({ id, isSelectedForRemove }) => isSelectedForRemove && id === articleId,
    ),
  );
  const toggle = () => dispatch(BookmarkActions.toggleBookmarkArticleIsSelected(articleId));
  // The checkbox is labelled with the article's title, so that a screen reader can tell the rows
  // apart.
  return (
    <View style={style.row}>
      <Pressable
        role="checkbox"
        aria-checked={isMarked}
        aria-label={title}
        onPress={toggle}
        style={style.checkbox}
      >
        <Image
          source={isMarked ? Images.radioOn : Images.radioOff}
          style={isMarked ? style.mark : style.noMark}
        />
      </Pressable>
      <View style={style.item}>
        <ArticleItem {...item} onPressItem={toggle} />
      </View>
    </View>
  );
}

/**
 * Shared by both states of the icon, so the row does not shift when the mark changes. Only the
 * unmarked icon is tinted.
 */
const mark = { width: 24, height: 24 };

/**
 * `flex: 1` gives the item the width that the checkbox leaves.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  row: { flexDirection: 'row', backgroundColor: colors.background },
  checkbox: { justifyContent: 'center', paddingHorizontal: 16 },
  mark,
  noMark: { ...mark, tintColor: colors.secondaryText2 },
  item: { flex: 1 },
}));
