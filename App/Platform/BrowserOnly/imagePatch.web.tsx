import type { ReactNode, Ref } from 'react';
import {
  type HostInstance,
  Image,
  type ImageProps,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

type ImageRenderer = { render: (props: ImageProps, ref: Ref<HostInstance>) => ReactNode };
const image = Image as unknown as ImageRenderer;
const renderOriginal = image.render;

// Renders images as one element. React Native for Web uses up to nine elements for an icon.
image.render = (props, ref) => {
  const { source, style, ...rest } = props;
  const { resizeMode = 'cover', tintColor, ...ownStyle } = StyleSheet.flatten(style) ?? {};
  const size = sizes[props.resizeMode ?? resizeMode];
  if (!size || props.onLoad || props.onLoadEnd || props.onError) return renderOriginal(props, ref);
  // This cast is safe: in browsers, every image source is an object with a `uri`.
  const { uri, width, height } = (source ?? {}) as {
    uri?: string;
    width?: number;
    height?: number;
  };
  const file = uri && `url(${JSON.stringify(uri)})`;
  const tint = props.tintColor ?? tintColor;
  const imageStyle = tint
    ? { backgroundColor: file && tint, maskImage: file, maskSize: size }
    : { backgroundImage: file, backgroundSize: size };
  return (
    <View
      {...rest}
      ref={ref}
      role={props.accessibilityLabel ? 'img' : undefined}
      style={[styles.image, { width, height }, ownStyle as ViewStyle, imageStyle as ViewStyle]}
    />
  );
};

const sizes: Partial<Record<string, string>> = {
  cover: 'cover',
  contain: 'contain',
  stretch: '100% 100%',
};

const styles = StyleSheet.create({
  // React Native has no types for web-only styles.
  image: {
    backgroundPosition: 'center',
    backgroundRepeat: 'no-repeat',
    maskPosition: 'center',
    maskRepeat: 'no-repeat',
  } as ViewStyle,
});
