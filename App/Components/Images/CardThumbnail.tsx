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
  /** A smaller version that is shown while the image loads. */
  thumbnailUrl?: string;
  onPress?: () => void;
  /**
   * Screen reader label. Without a label, screen readers skip the thumbnail, because the card's title opens
   * the same page.
   */
  label?: string;
  testID?: string;
  /** Overrides the default width and height of `size`, for example in narrow cards. */
  style?: StyleProp<ViewStyle>;
  /** Rendered over the image. */
  children?: ReactNode;
};

/** A pressable image. It has a fixed size, so the layout doesn't jump when the image has loaded. */
export function CardThumbnail({
  size,
  uri,
  thumbnailUrl,
  label,
  children,
  style: customStyle,
  ...pressableProps
}: Props) {
  const style = useThemeStyle(styles);
  const accessibilityProps = label
    ? ({ role: 'button', accessibilityLabel: label } as const)
    : ({ accessible: false, tabIndex: -1 } as const);
  return (
    <Pressable {...accessibilityProps} {...pressableProps} style={[style[size], customStyle]}>
      <RemoteImage
        source={{ uri, thumbnailUrl }}
        defaultSource={placeholders[size]}
        style={style.image}
      />
      {children}
    </Pressable>
  );
}

const placeholders = { large: Images.thumbPlaceHolder_l, small: Images.thumbPlaceHolder_s };

const { screenWidth, ratioHeight16To9, listItem } = Metrics;

const styles = StyleFactory.createStyle(({ colors }) => ({
  image: { width: '100%', height: '100%' },
  large: { width: screenWidth, height: ratioHeight16To9, backgroundColor: colors.skeletonColor },
  small: {
    width: listItem.smallImageWidth,
    height: listItem.smallImageHeight,
    backgroundColor: colors.skeletonColor,
  },
}));
