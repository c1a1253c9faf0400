/*
 * Lays out one row: a picture at each end and a translated line of text between them. The text
 * takes the width that the pictures leave. The row handles no touches itself.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Colors } from '@/Themes/Colors';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';

/** A hint that the user can swipe to the next article. */
export function SwipeCue() {
  const t = useTranslate();
  return (
    <View style={styles.row}>
      <Image source={Images.icoSwipeCueLeft} />
      <Text allowFontScaling={false} style={styles.text}>
        {t('articleDetailSwiper')}
      </Text>
      <Image source={Images.icoSwipeCueRight} />
    </View>
  );
}

/**
 * The row is 30 high and a line of text 26, so one line fits. Turning off font scaling in the
 * component keeps this true whatever text size the user has set.
 */
const styles = StyleSheet.create({
  row: {
    ...ApplicationStyles.block.marginBottom,
    flexDirection: 'row',
    alignItems: 'center',
    height: 30,
    marginHorizontal: 2 * Metrics.spaceHorizontal,
  },
  text: {
    ...getTypefaceStyle('PingFangSC-Regular'),
    flex: 1,
    marginHorizontal: 20,
    fontSize: 17,
    lineHeight: 26,
    textAlign: 'center',
    color: Colors.vx_supInfoMark,
  },
});
