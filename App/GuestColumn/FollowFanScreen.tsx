/*
 * Shows a list of users under one of two routes, with their number in the header. The route name
 * picks an entry of a table, which supplies the list type, the text for an empty list and the
 * function that makes the count text from the auth state.
 */
import { useMemo } from 'react';
import { Text } from 'react-native';
import { useHeader } from '@/Components/Header/useHeader';
import { type Translate, useTranslate } from '@/I18n/translator';
import { ListScreen, type RowProps } from '@/Lists';
import { useScreen } from '@/Navigation/useNavigation';
import { ListType } from '@/News';
import { useSelector } from '@/Store/hooks';
import type { StoreState } from '@/Store/state';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { FollowUserListItem } from './FollowUserListItem';

/**
 * The keys must equal the route names, because the screen looks up its entry by `routeName`.
 */
const screens = {
  Follow: {
    listType: ListType.VX_FOLLOW,
    emptyText: 'emptyFollow',
    // A count of 0 or a missing count is returned as it is, without a translation. The screen then
    // replaces it with an empty text.
    getCountText: ({ followCount }: StoreState['auth'], t: Translate) =>
      followCount && t('followCount', { followCount }),
  },
  Fan: {
    listType: ListType.VX_FAN,
    emptyText: 'emptyFan',
    getCountText: ({ fanCount }: StoreState['auth'], t: Translate) =>
      fanCount && t('fanCount', { fanCount }),
  },
} as const;

/** The bloggers that the user follows (`Follow`) or the user's fans (`Fan`). */
export function FollowFanScreen() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { routeName } = useScreen<'Follow' | 'Fan'>();
  const { listType, emptyText, getCountText } = screens[routeName];

  const count = useSelector(({ auth }) => getCountText(auth, t)) || '';
  // Keeps the same element until the text or the style changes, so that the header options don't
  // get a new element on every render.
  const right = useMemo(
    () => (
      <Text numberOfLines={1} style={style.count}>
        {count}
      </Text>
    ),
    [count, style],
  );
  useHeader({ right });
  return (
    <ListScreen listType={listType} layout="plain" renderRow={renderUser} emptyText={emptyText} />
  );
}

/**
 * Stands outside the component so that the list gets the same function on every render. Entries of
 * another type than `vxGuests` produce no row.
 */
const renderUser = ({ entry }: RowProps) =>
  entry.type === 'vxGuests' ? <FollowUserListItem user={entry.data} /> : undefined;

const styles = StyleFactory.createStyle(({ style }) => ({
  count: { ...style.p3, paddingRight: 10 },
}));
