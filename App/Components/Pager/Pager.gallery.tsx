import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors } from '@/Themes/Colors';
import { Button } from '../Button';
import { getPictureUrl } from '../Pictures/MediaHelpers';
import { RemoteImage } from '../Pictures/RemoteImage';
import { sampleMedia } from '../Pictures/sampleMedia';
import { Pager } from './Pager';
import type { PagerHandle } from './usePages';

const scenes = ['sea', 'mountain', 'forest', 'skyline', 'farm'];

const renderScene = (page: number) => (
  <RemoteImage
    source={{ uri: getPictureUrl(sampleMedia(scenes[page] ?? ''), 'large') }}
    style={StyleSheet.absoluteFill}
  />
);

function Scenes() {
  const pager = useRef<PagerHandle>(null);
  const [page, setPage] = useState(0);
  return (
    <>
      <View style={styles.frame}>
        <Pager
          ref={pager}
          count={scenes.length}
          neighbours={1}
          renderPage={renderScene}
          onChange={setPage}
        />
      </View>
      <View style={styles.buttons}>
        {scenes.map((scene, at) => (
          <Button key={scene} label={scene} onPress={() => pager.current?.goTo(at)}>
            <Text style={[styles.label, at === page && styles.selected]}>{scene}</Text>
          </Button>
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  frame: { height: 240 },
  buttons: { flexDirection: 'row', justifyContent: 'space-around', padding: 12 },
  label: { fontSize: 16, color: Colors.grey400 },
  selected: { color: Colors.vx_orange },
});

export const pager = { 'swipe, or press a name': <Scenes /> };
