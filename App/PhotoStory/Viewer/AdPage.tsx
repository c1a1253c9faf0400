import { Image, StyleSheet, View } from 'react-native';
import { BannerAdWithText } from '@/Ads/BannerAdWithText';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { Images } from '@/Themes/Images';
import type { PageOf } from './ViewerPage';
import type { ViewerProps } from './viewerProps';

type Props = {
  page: PageOf<'ad'>;
  facts: ViewerProps['adFacts'];
  isSeen: boolean;
  onTurn: (pages: number) => void;
};

export const AdPage = ({ page: { ad, hasArrows }, facts, isSeen, onTurn }: Props) => (
  <View style={styles.page}>
    <BannerAdWithText {...ad} {...facts} isPhotoStory isOnScreenCenter={isSeen} />
    {hasArrows && <Arrows onTurn={onTurn} />}
  </View>
);

function Arrows({ onTurn }: Pick<Props, 'onTurn'>) {
  const t = useTranslate();
  return (
    <>
      <Button
        label={t('screenReader.previousPage')}
        onPress={() => onTurn(-1)}
        style={[styles.arrow, { left: 0 }]}
      >
        <Image source={Images.galleryPrevious} />
      </Button>
      <Button
        label={t('screenReader.nextPage')}
        onPress={() => onTurn(1)}
        style={[styles.arrow, { right: 0 }]}
      >
        <Image source={Images.galleryNext} />
      </Button>
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  arrow: { position: 'absolute', top: '50%', marginTop: -40 },
});
