/*
 * Renders one user of the follow or fan list: image, name and introduction, followed by a line
 * with the number of posts if the server gave one. The image path goes through
 * `getVxguestUserImgUrl` before it reaches the shared user row.
 */
import { Text, View } from 'react-native';
import { UserRow } from '@/Components/UserRow';
import { useTranslate } from '@/I18n/translator';
import { getVxguestUserImgUrl, type VxGuest } from '@/News';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** A blogger or fan, with the number of new posts. */
export function FollowUserListItem({ user }: { user: VxGuest }) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  // Only null hides the line with the number of posts. A `messageNum` of 0 is still shown, which a
  // plain truth check would prevent.
  const { userName, userImg, userIntroduce, messageNum } = user;
  return (
    <View style={style.row}>
      <UserRow
        userName={userName}
        userImg={getVxguestUserImgUrl(userImg)}
        subtitle={userIntroduce}
      />
      {messageNum !== null && (
        <Text allowFontScaling={false} numberOfLines={1} style={style.posts}>
          {t('followMessageNum', { followMessageNum: messageNum })}
        </Text>
      )}
    </View>
  );
}

/**
 * The left margin of `posts` is a fixed number, so it has to be adapted by hand if the size of the
 * avatar in `UserRow` changes.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  row: {
    ...style.listItem.container,
    paddingHorizontal: 12,
    borderBottomWidth: 5,
    borderBottomColor: colors.divider,
  },
  // Aligned with the name, to the right of the avatar.
  posts: {
    marginTop: 13,
    marginLeft: 50,
    marginRight: 5,
    fontSize: 12,
    lineHeight: 16,
    color: colors.highlight,
  },
}));
