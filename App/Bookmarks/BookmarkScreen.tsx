/*
 * Shows the bookmarks as a list and lets the user switch to an edit mode for deleting them. The
 * mode is local state of the screen, while the selection lives in the bookmark slice, where the
 * checkbox rows change it. The rows come from the paged list under `listParams`, not from the
 * slice's `articles`.
 */
import { useCallback, useState } from 'react';
import { useHeader } from '@/Components/Header/useHeader';
import { useTranslate } from '@/I18n/translator';
import {
  ArticleItem,
  getCardProps,
  getListFromState,
  ListScreen,
  type OnPressItem,
  type RowProps,
  VxGuestListItem,
} from '@/Lists';
import { useDispatch, useSelector } from '@/Store/hooks';
import { BookmarkDeleteBar } from './BookmarkDeleteBar';
import { BookmarkEditButton } from './BookmarkEditButton';
import { BookmarkActions } from './BookmarkRedux';
import { listParams } from './BookmarkSelectors';
import { SelectableBookmark } from './SelectableBookmark';

/** The list of bookmarks. In edit mode the user can delete them. */
export function BookmarkScreen() {
  const t = useTranslate();
  const dispatch = useDispatch();
  const isEmpty = useSelector(
    (state) => getListFromState(state, listParams).listItemInfos.length === 0,
  );

  const [isEditing, setEditing] = useState(false);
  const toggleEditing = () => {
    // Clears the selection on entry, because a failed deletion selects the bookmarks it restores,
    // and those would still be ticked. The action also resets `isDeletionUncertain`, so that flag
    // no longer blocks "Delete all".
    if (!isEditing) dispatch(BookmarkActions.unselectBookmarkArticlesAll());
    setEditing(!isEditing);
  };
  useHeader({
    right: isEmpty ? null : <BookmarkEditButton isEditing={isEditing} onPress={toggleEditing} />,
  });

  const renderRow = useCallback(
    (row: RowProps) => {
      const { entry, index } = row;
      if (entry.type !== 'article' && entry.type !== 'vxGuests') return;
      const renderItem = (onPressItem: OnPressItem) => {
        const item = { listIndex: index, onPressItem };
        return entry.type === 'article' ? (
          <ArticleItem
            article={entry.data}
            {...item}
            displayMode="leftImage"
            testIdScreenName="bookmarkList"
          />
        ) : (
          <VxGuestListItem post={entry.data} {...item} />
        );
      };
      // Outside edit mode a tap uses the card's own handler. In edit mode the same item gets the
      // checkbox's toggle as `onPressItem` instead.
      if (!isEditing) return renderItem(getCardProps(row).onPressItem);
      return (
        <SelectableBookmark bookmarkId={entry.id} title={entry.data.title}>
          {renderItem}
        </SelectableBookmark>
      );
    },
    [isEditing],
  );

  return (
    <ListScreen
      {...listParams}
      categoryId="bookmark"
      categoryName={t('myBookmark')}
      layout="plain"
      renderRow={renderRow}
      emptyText="emptyBookmark"
    >
      {isEditing && !isEmpty && <BookmarkDeleteBar />}
    </ListScreen>
  );
}
