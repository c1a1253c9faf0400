/*
 * Draws the top of an issue: the main image with a gradient over it, then the title and a teaser
 * that can be folded. The open state comes from the parent through the teaser prop, so this code
 * holds no state of its own. It decides whether the teaser is long enough to fold, and a short
 * teaser is shown whole without a toggle button.
 */
import { Image, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { getMediaImageUrl } from '@/Components/Images/MediaHelpers';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { MediaSizes } from '@/Themes/MediaSizes';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { IssueDetail } from './Issue';

/**
 * The owner of the state decides what onToggle does. The cover just reads isOpen and passes both
 * on to the button.
 */
export type TeaserState = { isOpen: boolean; onToggle: () => void };
type Props = { issue: IssueDetail; teaser: TeaserState };

/** Teasers with at least this many characters are collapsed. */
const COLLAPSIBLE_LENGTH = 40;

/** The main image, title and teaser of an issue. */
export function IssueCover({ issue: { mainImage, title, teaser: paragraphs }, teaser }: Props) {
  const style = useThemeStyle(styles);
  // Without a usable URL, the image and its gradient are both left out and the title comes first.
  const uri = getMediaImageUrl(mainImage, MediaSizes.W640);
  // The paragraphs are joined without a separator, so just their own characters count. Paragraphs
  // of 25 and 15 characters give 40 and can be collapsed, while 25 and 14 give 39 and stay open.
  const text = paragraphs.join('');
  const isCollapsible = text.length >= COLLAPSIBLE_LENGTH;
  // A short teaser never counts as collapsed, even when isOpen is false. A collapsed one shows
  // just its first paragraph, cut to two lines; an open one has no line limit.
  const isCollapsed = isCollapsible && !teaser.isOpen;
  return (
    <View style={style.cover}>
      {uri && (
        <View>
          <RemoteImage
            source={{ uri, thumbnailUrl: getMediaImageUrl(mainImage, MediaSizes.W320) }}
            defaultSource={Images.thumbPlaceHolder_l}
            style={ApplicationStyles.image.fullWidth16To9}
          />
          <Image source={Images.gradienIssuePic} resizeMode="stretch" style={style.gradient} />
        </View>
      )}
      <Text
        allowFontScaling={false}
        style={style.title}
        {...testProps('issuePage-headlineTitle-text')}
      >
        {title}
      </Text>
      {text !== '' && (
        <>
          <View style={style.separator} />
          {(isCollapsed ? paragraphs.slice(0, 1) : paragraphs).map((paragraph, index) => (
            <Text
              key={`paragraph ${String(index)}`}
              allowFontScaling={false}
              numberOfLines={isCollapsed ? 2 : undefined}
              style={style.paragraph}
              {...testProps(`issuePage-headlineContent${index}-text`)}
            >
              {paragraph}
            </Text>
          ))}
          {isCollapsible && <TeaserToggleButton {...teaser} />}
        </>
      )}
    </View>
  );
}

/**
 * The label, the expanded state, the icon and the test ID all follow isOpen, so change them
 * together. The label names what a tap will do, not the current state.
 */
function TeaserToggleButton({ isOpen, onToggle }: TeaserState) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const direction = isOpen ? 'Up' : 'Down';
  return (
    <Button
      label={t(isOpen ? 'photoStoryCaption.collaspe' : 'photoStoryCaption.expand')}
      aria-expanded={isOpen}
      hitSlop={12}
      onPress={onToggle}
      style={style.arrow}
      {...testProps(`issuePage-headlineContentArrow${direction}-touch`)}
    >
      <Image source={isOpen ? Images.btnReadLess : Images.btnReadMore} />
    </Button>
  );
}

const { mediumSpace, screenWidth } = Metrics;

const styles = StyleFactory.createStyle(({ colors, getValue }) => {
  // The cover and the gradient's tint share this colour, which lets the image blend into the area
  // below it. The text uses inverted styles, so a new colour here must keep them readable.
  const background = getValue({ light: Colors.black1, dark: colors.foreground });
  return {
    cover: { paddingBottom: 15, backgroundColor: background },
    // Fades the lower part of the image into the background.
    gradient: {
      position: 'absolute',
      bottom: 0,
      width: screenWidth,
      height: 100,
      tintColor: background,
    },
    title: { ...CommonStyles.h1Invert, marginTop: mediumSpace, marginHorizontal: mediumSpace },
    separator: {
      height: 0.5,
      marginVertical: mediumSpace,
      marginHorizontal: 120,
      backgroundColor: Colors.grey200,
    },
    paragraph: { ...CommonStyles.p1Invert, marginHorizontal: mediumSpace },
    arrow: { marginTop: 10, alignSelf: 'center' },
  };
});
