/*
 * Draws the bar at the top of the viewer, with a close button that is present in every state and a
 * group of title, grid toggle and share button that can be hidden. It keeps no state: presses
 * leave through callbacks, and `isGridOpen` comes back to choose the look of the toggle. Pages
 * that start below the bar add the exported `topInset` to the bar's height.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { ShareButton } from '@/Components/Share/ShareButton';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import type { ViewerProps } from './viewerProps';

/** The height of the notch area. It is 0 on screens without a notch, because the status bar is hidden. */
export const topInset =
  Metrics.topSafeAreaPadding > 0 ? Metrics.topSafeAreaPadding + Metrics.statusBarHeight : 0;

type Props = Pick<ViewerProps, 'title' | 'shareInfo' | 'onClose'> & {
  /**
   * The toggle shows where a press leads, not the present state: while the grid is open, it has
   * the icon and label of the photo view.
   */
  isGridOpen: boolean;
  /** Hides the title and the other buttons. */
  hasOnlyCloseButton: boolean;
  onToggleGrid: () => void;
  /**
   * Passed to `ShareButton` as `fireTracker`, so that component decides when it is called.
   */
  onShare: () => void;
};

export function TopBar({
  title,
  shareInfo,
  isGridOpen,
  hasOnlyCloseButton,
  onClose,
  onToggleGrid,
  onShare,
}: Props) {
  const t = useTranslate();
  // The shade comes first so that the buttons and the title are drawn over it. In the share
  // button, `title` has to stay after the spread of `shareInfo`, or a title in there would replace
  // it. Without `shareInfo`, the toggle is the only button on the right.
  return (
    <View style={styles.bar}>
      <Image source={Images.gradientMaskTop} resizeMode="stretch" style={styles.shade} />
      <Button
        label={t('screenReader.close')}
        activeOpacity={1}
        onPress={onClose}
        style={styles.close}
        {...testProps('gallery-close-btn')}
      >
        <Icon source={Images.galleryCloseBtn} />
      </Button>
      {!hasOnlyCloseButton && (
        <>
          <Text allowFontScaling={false} numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          <View style={styles.right}>
            <Button
              label={t(isGridOpen ? 'gallery' : 'screenReader.thumbnails')}
              activeOpacity={1}
              onPress={onToggleGrid}
              style={styles.button}
              {...testProps('gallery-toggle-btn')}
            >
              <Icon
                source={isGridOpen ? Images.icoPhotoViewBarInvert : Images.icoGridViewBarInvert}
              />
            </Button>
            {shareInfo && (
              <ShareButton
                {...shareInfo}
                title=""
                enabled={shareInfo.url !== ''}
                fireTracker={onShare}
                image={<Icon source={Images.icoShare} />}
                style={styles.button}
                testPropsId="gallery-share-btn"
              />
            )}
          </View>
        </>
      )}
    </View>
  );
}

/**
 * The tint in the style recolors each icon white, whatever the colors in its file.
 */
const Icon = ({ source }: { source: BundledImage }) => (
  <Image source={source} style={styles.icon} />
);

const { actionBarHeight } = Metrics;
/**
 * `as const` keeps "center" a literal type; as a plain string it would not fit the style types.
 * The icon of 28 in a button of 40 leaves 6 on each side that also react to touch.
 */
const button = { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' } as const;

/**
 * `shade` is absolute, so `space-between` does not count it as an item. When the close button is
 * the only item left, it stays at the left edge.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: actionBarHeight,
  },
  shade: { position: 'absolute', width: '100%', height: actionBarHeight },
  close: { ...button, marginLeft: 2 },
  // The margin balances the second button on the right, so that the title is centered.
  title: {
    ...CommonStyles.header02NavTitleInvert,
    flexShrink: 1,
    marginLeft: 42,
  },
  right: { flexDirection: 'row', gap: 4, marginRight: 2 },
  button,
  icon: { width: 28, height: 28, tintColor: Colors.white },
});
