import type { ReactNode, Ref } from 'react';
import {
  type HostInstance,
  Image,
  type ImageProps,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

type Drawing = { render: (props: ImageProps, ref: Ref<HostInstance>) => ReactNode };
const image = Image as unknown as Drawing;
const drawAndListen = image.render;

// The framework draws an icon three times until it is seen, and a tinted one with nine elements. Only who wants
// to hear of its loading, or has it repeated, needs that.
image.render = (props, ref) => {
  const { source, style, ...rest } = props;
  const { resizeMode = 'cover', tintColor, ...own } = StyleSheet.flatten(style) ?? {};
  const size = sizes[props.resizeMode ?? resizeMode];
  if (!size || props.onLoad || props.onLoadEnd || props.onError) return drawAndListen(props, ref);
  // In browsers all pictures are addresses.
  const { uri, width, height } = (source ?? {}) as {
    uri?: string;
    width?: number;
    height?: number;
  };
  const file = uri && `url(${JSON.stringify(uri)})`;
  const tint = props.tintColor ?? tintColor;
  const picture = tint
    ? { backgroundColor: file && tint, maskImage: file, maskSize: size }
    : { backgroundImage: file, backgroundSize: size };
  return (
    <View
      {...rest}
      ref={ref}
      role={props.accessibilityLabel ? 'img' : undefined}
      style={[styles.picture, { width, height }, own as ViewStyle, picture as ViewStyle]}
    />
  );
};

const sizes: Partial<Record<string, string>> = {
  cover: 'cover',
  contain: 'contain',
  stretch: '100% 100%',
};

const styles = StyleSheet.create({
  // React Native has no types for what only browsers know.
  picture: {
    backgroundPosition: 'center',
    backgroundRepeat: 'no-repeat',
    maskPosition: 'center',
    maskRepeat: 'no-repeat',
  } as ViewStyle,
});
