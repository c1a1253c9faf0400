/*
 * Shows a post as a user row above a text column and an optional thumbnail. The values come
 * straight from the post: the creation time is cut to its date, and the comma-separated tags
 * become the objects that InfoLine takes. The whole item is one pressable area, and the thumbnail
 * uses the same handler.
 */
import { Pressable, Text, View } from 'react-native';
import { CardThumbnail } from '@/Components/Images/CardThumbnail';
import { UserRow } from '@/Components/UserRow';
import { getVxguestImgUrl, ListItemPressType, type VxGuest } from '@/News';
import { systemFont } from '@/Platform/Display/font';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { CardTitle } from '../cards/CardTitle';
import type { OnPressItem } from '../cards/cardProps';
import { InfoLine } from '../cards/InfoLine';

type Props = {
  post: VxGuest;
  listIndex: number;
  onPressItem?: OnPressItem;
};

/** A blog post with its author, title and, if there is one, an image. */
export function VxGuestListItem({ post, listIndex, onPressItem }: Props) {
  const style = useThemeStyle(styles);
  // Both this value and the date are turned into booleans with !! before they decide about an
  // element. An empty string would otherwise be rendered itself, and React Native allows strings
  // only inside Text.
  const imageUri = getVxguestImgUrl(post);
  // Keeps what stands before the first space, which drops the time of day. An empty createTime
  // gives an empty date, and the date is then left out.
  const [date] = post.createTime.split(' ');
  // A tap on the thumbnail is reported as Text too, since both places share this handler.
  const press = () => onPressItem?.(ListItemPressType.Text, ListItemPressType.NormalImage);
  // "a,b" gives two tags. An empty string still gives one tag, with an empty name, because split
  // returns at least one element here.
  const tags = post.tag.split(',').map((tagName) => ({ tagName }));
  return (
    <Pressable accessible={false} onPress={press} style={style.container}>
      <UserRow userName={post.userName} userImg={post.userImg} subtitle={post.userIntroduce}>
        {!!date && (
          <Text allowFontScaling={false} numberOfLines={1} style={style.date}>
            {date}
          </Text>
        )}
      </UserRow>
      <View style={style.content}>
        <View style={style.text}>
          <CardTitle title={post.title} listIndex={listIndex} numberOfLines={3} />
          <View style={style.info}>
            <InfoLine mainCategory={post.catName} tags={tags} />
          </View>
        </View>
        {!!imageUri && (
          <View style={style.image}>
            <CardThumbnail size="small" uri={imageUri} onPress={press} />
          </View>
        )}
      </View>
    </Pressable>
  );
}

/**
 * The text column has the height of a small image even if the post has none, so both variants of
 * the item keep the same content height.
 */
const { mediumSpace, listItem } = Metrics;

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  container: {
    ...style.listItem.container,
    paddingHorizontal: 12,
    backgroundColor: colors.background,
  },
  date: {
    ...systemFont,
    fontSize: 12,
    lineHeight: 16,
    marginLeft: 8,
    paddingRight: 5,
    color: colors.secondaryText,
  },
  content: { flexDirection: 'row', alignItems: 'center', marginTop: mediumSpace },
  text: { flex: 1, height: listItem.smallImageHeight, justifyContent: 'center' },
  info: { flexDirection: 'row' },
  image: { marginLeft: mediumSpace },
}));
