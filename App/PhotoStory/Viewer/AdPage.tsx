/*
 * Shows an ad as a separate page of the viewer, with optional arrow buttons at the left and right
 * edges. The arrows know nothing about page numbers: they pass a step to `onMovePage`, and the
 * viewer works out the target page.
 */
import { Image, StyleSheet, View } from 'react-native';
import { BannerAdWithText } from '@/Ads/BannerAdWithText';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { Images } from '@/Themes/Images';
import type { PageOf } from './ViewerPage';
import type { ViewerProps } from './viewerProps';

type Props = {
  page: PageOf<'ad'>;
  adTargeting: ViewerProps['adTargeting'];
  isFocused: boolean;
  /**
   * The offset is relative to this page: -1 goes to the previous page and 1 to the next one.
   */
  onMovePage: (offset: number) => void;
};

export const AdPage = ({ page: { ad, hasArrows }, adTargeting, isFocused, onMovePage }: Props) => (
  <View style={styles.page}>
    <BannerAdWithText {...ad} {...adTargeting} isPhotoStory isOnScreenCenter={isFocused} />
    {hasArrows && <PageArrows onMovePage={onMovePage} />}
  </View>
);

function PageArrows({ onMovePage }: Pick<Props, 'onMovePage'>) {
  const t = useTranslate();
  return (
    <>
      <Button
        label={t('screenReader.previousPage')}
        onPress={() => onMovePage(-1)}
        style={[styles.arrow, { left: 0 }]}
      >
        <Image source={Images.galleryPrevious} />
      </Button>
      <Button
        label={t('screenReader.nextPage')}
        onPress={() => onMovePage(1)}
        style={[styles.arrow, { right: 0 }]}
      >
        <Image source={Images.galleryNext} />
      </Button>
    </>
  );
}

/**
 * `top: '50%'` puts the upper edge of an arrow at the middle of the page, and the negative margin
 * then moves it up by 40.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  arrow: { position: 'absolute', top: '50%', marginTop: -40 },
});
