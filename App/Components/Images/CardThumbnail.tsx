import type { ReactNode } from 'react';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Size = 'large' | 'small';

type Props = {
  size: Size;
  uri?: string;
  /** A smaller version, shown first. */
  thumbnailUrl?: string;
  onPress?: () => void;
  /** Makes it a button of its own. Without one the card's title leads where the picture does. */
  label?: string;
  testID?: string;
  /** For cards that are not as wide as the screen. */
  style?: StyleProp<ViewStyle>;
  /** What lies over the picture. */
  children?: ReactNode;
};

/** Keeps its room before the picture is there, so that nothing jumps. */
export function CardThumbnail({
  size,
  uri,
  thumbnailUrl,
  label,
  children,
  style: own,
  ...touch
}: Props) {
  const style = useThemeStyle(styles);
  const reach = label
    ? ({ role: 'button', accessibilityLabel: label } as const)
    : ({ accessible: false, tabIndex: -1 } as const);
  return (
    <Pressable {...reach} {...touch} style={[style[size], own]}>
      <RemoteImage
        source={{ uri, thumbnailUrl }}
        defaultSource={placeholders[size]}
        style={style.picture}
      />
      {children}
    </Pressable>
  );
}

const placeholders = { large: Images.thumbPlaceHolder_l, small: Images.thumbPlaceHolder_s };

const { screenWidth, ratioHeight16To9, listItem } = Metrics;

const styles = StyleFactory.createStyle(({ colors }) => ({
  picture: { width: '100%', height: '100%' },
  large: { width: screenWidth, height: ratioHeight16To9, backgroundColor: colors.skeletonColor },
  small: {
    width: listItem.smallImageWidth,
    height: listItem.smallImageHeight,
    backgroundColor: colors.skeletonColor,
  },
}));
