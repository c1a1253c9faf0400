/*
 * Gallery examples of `CardSwiper` with five sample scenes, once with narrow cards and once
 * without `cardParams`. Below the cards the demo lists the scenes that the swiper has reported, so
 * that a swipe has a visible result.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors } from '@/Themes/Colors';
import { Metrics } from '@/Themes/Metrics';
import { createSampleMedia } from '../Images/createSampleMedia';
import { getSizedImageUrl } from '../Images/MediaHelpers';
import { RemoteImage } from '../Images/RemoteImage';
import { testProps } from '../testProps';
import { CardSwiper } from './CardSwiper';

const scenes = ['sea', 'mountain', 'forest', 'skyline', 'farm'];
/**
 * Read once when the module loads, so the examples keep this width if the window changes later.
 */
const width = Metrics.screenWidth;

const renderScene = (scene: string) => (
  <View style={styles.card}>
    <RemoteImage
      source={{ uri: getSizedImageUrl(createSampleMedia(scene), 'large') }}
      style={StyleSheet.absoluteFill}
    />
    <Text style={styles.name}>{scene}</Text>
  </View>
);

function CardSwiperDemo({ cardParams }: Pick<Parameters<typeof CardSwiper>[0], 'cardParams'>) {
  // Grows with each report and keeps repeats: going to the mountain, back to the sea and to the
  // mountain again reads "mountain sea mountain".
  const [swipes, setSwipes] = useState<readonly string[]>([]);
  return (
    <>
      <CardSwiper
        dataSource={scenes}
        width={width}
        height={200}
        cardParams={cardParams}
        renderRow={renderScene}
        onDidChange={(scene) => setSwipes((previous) => [...previous, scene])}
      />
      <Text style={styles.swipes} {...testProps('swipes')}>
        {swipes.join(' ')}
      </Text>
    </>
  );
}

const styles = StyleSheet.create({
  card: { flex: 1, borderRadius: 8, overflow: 'hidden' },
  name: { padding: 12, fontSize: 22, color: Colors.white },
  swipes: { padding: 12, color: Colors.grey400 },
});

/**
 * On a screen 390 wide, `cardSide` is 342, which leaves 48 for the neighbours.
 */
export const cardSwiper = {
  'narrow cards with visible neighbours': (
    <CardSwiperDemo cardParams={{ cardSide: width - 48, cardSmallSide: 180, cardSpace: -4 }} />
  ),
  'full width': <CardSwiperDemo />,
};
