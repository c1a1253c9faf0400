/*
 * Shows the title of a post above a row with the author's name, image and the creation time.
 */
import { Text, View } from 'react-native';
import { testProps } from '@/Components/testProps';
import { UserRow } from '@/Components/UserRow';
import type { VxGuest } from '@/News';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** Title, author and date of a post. */
export function VxGuestArticleHeader({ post }: { post: VxGuest }) {
  const style = useThemeStyle(styles);
  // `createTime` is displayed as received, in the subtitle of the user row, where the follow list
  // shows the introduction of the user.
  const { title, userName, userImg, createTime } = post;
  return (
    <View style={style.box}>
      <Text allowFontScaling={false} style={style.title} {...testProps('vxGuestDetail-title-text')}>
        {title}
      </Text>
      <UserRow userName={userName} userImg={userImg} subtitle={createTime} />
    </View>
  );
}

/**
 * The horizontal margin is the shared one for article blocks, which the tags also use, so title
 * and tags keep the same left edge. The title ignores the font scale of the system and stays at
 * 22.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  box: {
    paddingTop: 10,
    paddingBottom: 30,
    marginHorizontal: Metrics.articleDetail.blockHorizontalMargin,
  },
  title: {
    ...getTypefaceStyle('PingFangSC-Semibold'),
    fontSize: 22,
    lineHeight: 36,
    marginBottom: 8,
    color: colors.primaryText,
  },
}));
