/*
 * Parses a video URL with its caption, builds a page around the URL and shows that page through
 * `EmbeddedHtml` at full screen width. The caption is rendered below the video and also serves as
 * the page's title; without one, a translated default is the title.
 */
import { Text, View } from 'react-native';
import { fields, optional, type Parser, text } from '@/Backend/parsers';
import { useTranslate } from '@/I18n/translator';
import { appInfo } from '@/Platform/WebPage/userAgent';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Metrics } from '@/Themes/Metrics';
import { captionStyle } from './captionStyle';
import { EmbeddedHtml } from './EmbeddedHtml';
import { fontSizeStyleForCaption, useFontScale } from './fontScale';
import { createMotionGraphicPage } from './motionGraphicPage';

/**
 * Both texts fall back to the empty string, which the component treats as missing.
 */
export const parseMotionGraphic = fields({
  image: fields({ cdnUrl: optional(text, ''), caption: optional(text, '') }),
});

/** A muted video that the user starts and pauses with a tap. */
export function MotionGraphicBlock({
  content: { image },
}: {
  content: Parser.Output<typeof parseMotionGraphic>;
}) {
  const t = useTranslate();
  const size = fontSizeStyleForCaption(useFontScale());
  const { cdnUrl, caption } = image;
  // Without a URL the caption is dropped too. This return has to stay below the hooks, which must
  // run in the same order on every render.
  if (!cdnUrl) return null;
  return (
    <View style={ApplicationStyles.block.marginBottom}>
      <EmbeddedHtml
        html={createMotionGraphicPage(cdnUrl)}
        title={caption || t('screenReader.embedded')}
        width={Metrics.screenWidth}
        // Initial height, until the embedded page reports its own.
        height={Math.round((Metrics.screenWidth * 9) / 16)}
        scrollEnabled={false}
        userAgent={appInfo()}
      />
      {caption !== '' && (
        <Text allowFontScaling={false} style={[captionStyle, size]}>
          {caption}
        </Text>
      )}
    </View>
  );
}
