/*
 * Lays out a round avatar, a column of one or two text lines and whatever the caller adds at the
 * end. The column takes the free width, which pushes the children to the edge. An empty subtitle
 * leaves out its line instead of keeping a gap.
 */
import type { ReactNode } from 'react';
import { Image, Text, View } from 'react-native';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = {
  userName: string;
  /**
   * May be empty; the row then draws the default avatar directly and requests no remote image.
   */
  userImg: string;
  /** Shown below the name. */
  subtitle: string;
  /** Rendered at the end of the row. */
  children?: ReactNode;
};

/** A user's avatar and name. */
export function UserRow({ userName, userImg, subtitle, children }: Props) {
  const style = useThemeStyle(styles);
  // Long texts are cut off after one line, and the system's font size is ignored. The two lines
  // therefore stay at 20 + 16 = 36, within the avatar's 40.
  const line = { numberOfLines: 1, allowFontScaling: false };
  return (
    <View style={style.row}>
      {userImg ? (
        <RemoteImage source={{ uri: userImg }} defaultSource={defaultAvatar} style={style.avatar} />
      ) : (
        <Image source={defaultAvatar} style={style.avatar} />
      )}
      <View style={style.lines}>
        <Text {...line} style={style.name}>
          {userName}
        </Text>
        {!!subtitle && (
          <Text {...line} style={style.second}>
            {subtitle}
          </Text>
        )}
      </View>
      {children}
    </View>
  );
}

const defaultAvatar = Images.thumbPlaceHolder_user;

const styles = StyleFactory.createStyle(({ colors }) => ({
  row: { flexDirection: 'row', alignItems: 'center' },
  avatar: { width: 40, height: 40, borderRadius: 20 },
  lines: { flex: 1, marginLeft: 10 },
  name: { fontSize: 16, lineHeight: 20, color: colors.primaryText },
  second: { fontSize: 12, lineHeight: 16, color: colors.secondaryText },
}));
