/*
 * Chooses how third-party HTML appears, based on the parsed `appDisplayMode`. For "native", the
 * HTML goes to `HtmlBlock` at full screen width, and its links go to `openEmbeddedLink` from the
 * block context. Any other value, including the empty default, leads to a preview image, and
 * pressing it passes the HTML to the `WebView` screen as `scriptTag`.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { fields, optional, type Parser, text } from '@/Backend/parsers';
import { getFullScreenWidthDimensions, getMediaImageUrl } from '@/Components/Images/MediaHelpers';
import { parseMedia } from '@/Components/Images/parseMedia';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { CommonStyles } from '@/Themes/CommonStyles';
import { MediaSizes } from '@/Themes/MediaSizes';
import { Metrics } from '@/Themes/Metrics';
import { useBlockContext } from './BlockContext';
import { captionStyle } from './captionStyle';
import { HtmlBlock } from './HtmlBlock';

/**
 * Every field has a default, so a block without these fields still parses. Whether there is
 * anything to show is decided when rendering.
 */
export const parseCode = fields({
  /** "native": shown in the text. Any other value: opens on a separate screen. */
  appDisplayMode: optional(text, ''),
  htmlString: optional(text, ''),
  image: optional(parseMedia, null),
});

type Content = Parser.Output<typeof parseCode>;

/** Shows third-party HTML in the text, or a preview image that opens the HTML on a separate screen. */
export function ThirdPartyCodeBlock({ content }: { content: Content }) {
  const { openEmbeddedLink } = useBlockContext();
  if (content.appDisplayMode !== 'native') return <PreviewImage {...content} />;
  return (
    <HtmlBlock
      content={content}
      width={Metrics.screenWidth}
      customCSS="* { margin-left: 3px; margin-right: 3px; }"
      onLink={openEmbeddedLink}
    />
  );
}

/**
 * The spoken label joins the caption and the prompt. `filter(Boolean)` drops an empty caption, so
 * the label doesn't start with a space.
 */
function PreviewImage({ image, htmlString }: Content) {
  const t = useTranslate();
  const { navigate } = useNavigation();
  // Return only after both hooks have run, because React needs the same hooks in each render. An
  // image without HTML would open an empty screen, and HTML without an image leaves nothing to
  // press.
  if (!image || !htmlString) return null;
  const { width = 0, height = 0 } = image;
  return (
    <Pressable
      role="button"
      accessibilityLabel={[image.caption, t('clickToView')].filter(Boolean).join(' ')}
      style={ApplicationStyles.block.marginBottom}
      onPress={() => navigate('WebView', { scriptTag: htmlString, title: ' ' })}
    >
      <View>
        <RemoteImage
          source={{ uri: getMediaImageUrl(image, MediaSizes.W640) }}
          style={getFullScreenWidthDimensions(width, height)}
        />
        <View style={styles.badge}>
          <Text allowFontScaling={false} style={CommonStyles.btn13SolidBtnSmall}>
            {t('clickToView')}
          </Text>
        </View>
      </View>
      {!!image.caption && (
        <Text allowFontScaling={false} style={captionStyle}>
          {image.caption}
        </Text>
      )}
    </Pressable>
  );
}

/**
 * The badge is positioned relative to the inner `View`, which wraps only the image. A caption
 * below therefore doesn't move it.
 */
const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    right: 10,
    bottom: 10,
    borderRadius: 5,
    paddingVertical: 5,
    paddingHorizontal: 10,
    backgroundColor: 'rgba(0,0,0,0.4)',
  },
});
