/*
 * Parses a pair of coordinates with a caption, and draws a square map as wide as the screen with
 * the caption below it.
 */
import { Text, View } from 'react-native';
import { fields, number, optional, type Parser, text } from '@/Backend/parsers';
import { MapView } from '@/Platform/Display/map';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Metrics } from '@/Themes/Metrics';
import { captionStyle } from './captionStyle';
import { fontSizeStyleForCaption, useFontScale } from './fontScale';

/**
 * Only the caption has a fallback; the empty string means that no caption is rendered.
 */
export const parseMap = fields({
  latitude: number,
  longitude: number,
  caption: optional(text, ''),
});

/** A map with an optional caption. */
export function MapBlock({
  content: { latitude, longitude, caption },
}: {
  content: Parser.Output<typeof parseMap>;
}) {
  // The caption's size comes from the app's font scale, so the text turns off the system's
  // scaling, which would otherwise be applied on top.
  const size = fontSizeStyleForCaption(useFontScale());
  return (
    <View style={ApplicationStyles.block.marginBottom}>
      <MapView latitude={latitude} longitude={longitude} span={0.1} style={square} />
      {caption !== '' && (
        <Text allowFontScaling={false} style={[captionStyle, size]}>
          {caption}
        </Text>
      )}
    </View>
  );
}

const square = { width: Metrics.screenWidth, height: Metrics.screenWidth };
