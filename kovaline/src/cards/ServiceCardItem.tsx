/*
 * Lays out one service card: a header with thumbnail and title, an optional description, and a
 * footer with the service's tag and an optional button. Everything shown comes from the
 * `serviceItem` prop, and no state is kept here. A press goes to `onItemPressed`, which `Kovaline`
 * uses to call the app's handler first and then track the click.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Colors, CommonStyles, Fonts, Metrics } from '../WidgetTheme';
import { CardImage } from './CardImage';
import type { Card } from './CardSet';

type Props = { serviceItem: Card; onItemPressed: () => void };

/** A card that links to a service. The whole card is pressable, so the button on it is only decoration. */
export const ServiceCardItem = ({ serviceItem, onItemPressed }: Props) => {
  const { title, description, image, serviceName, serviceIcon, serviceColor, buttonText } =
    serviceItem;
  // The label joins the texts that exist: `Travel` and `Book` give `Travel Book`, and a missing
  // button text gives `Travel` without a trailing space. Below, `!!` turns an empty string into
  // false, because React Native allows no text directly inside a `View`.
  return (
    <Button
      label={[title, buttonText].filter(Boolean).join(' ')}
      onPress={onItemPressed}
      style={styles.card}
    >
      <View style={styles.header}>
        <CardImage uri={image} style={CommonStyles.thumbnail} />
        <Text allowFontScaling={false} numberOfLines={2} style={styles.title}>
          {title}
        </Text>
      </View>
      {!!description && (
        <Text allowFontScaling={false} numberOfLines={3} style={styles.description}>
          {description}
        </Text>
      )}
      <View style={styles.footer}>
        <ServiceTag tagContent={serviceName} tagIcon={serviceIcon} tagTextColor={serviceColor} />
        {!!buttonText && <ServiceCardButton buttonTitle={buttonText} buttonColor={serviceColor} />}
      </View>
    </Button>
  );
};

type TagProps = { tagContent?: string; tagIcon?: string; tagTextColor?: string };

/**
 * The default color applies only if `tagTextColor` is undefined, not if it is an empty string.
 * Without `tagIcon`, `CardImage` shows the thumbnail placeholder at icon size.
 */
const ServiceTag = ({
  tagContent,
  tagIcon,
  tagTextColor = Colors.BLACK_WITH_OPACITY,
}: TagProps) => (
  <View style={styles.tag}>
    <CardImage uri={tagIcon} style={styles.tagIcon} />
    <Text
      allowFontScaling={false}
      numberOfLines={1}
      style={[styles.tagText, { color: tagTextColor }]}
    >
      {tagContent}
    </Text>
  </View>
);

const ServiceCardButton = (props: { buttonTitle: string; buttonColor?: string }) => (
  <View style={[styles.button, { backgroundColor: props.buttonColor }]}>
    <Text allowFontScaling={false} numberOfLines={1} style={styles.buttonText}>
      {props.buttonTitle}
    </Text>
  </View>
);

const { LARGE_DIMEN, MEDIUM_DIMEN, SMALL_DIMEN, SMALLEST_DIMEN } = Metrics;

/**
 * `flex: 1` gives the title the width left beside the thumbnail, and makes the tag push the 160
 * wide button to the right edge. In `description`, `Fonts.regular` must come after
 * `Fonts.commonText` to override its medium font.
 */
const styles = StyleSheet.create({
  card: {
    marginHorizontal: SMALL_DIMEN,
    marginTop: MEDIUM_DIMEN,
    paddingHorizontal: MEDIUM_DIMEN,
    paddingTop: LARGE_DIMEN,
    paddingBottom: MEDIUM_DIMEN,
    borderRadius: 6,
    backgroundColor: Colors.WHITE,
    boxShadow: '0 2px 4px rgba(0, 0, 0, 0.16)',
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: MEDIUM_DIMEN,
    marginBottom: MEDIUM_DIMEN,
  },
  title: { ...Fonts.commonTitle, flex: 1, marginBottom: SMALL_DIMEN },
  description: {
    ...Fonts.commonText,
    ...Fonts.regular,
    color: Colors.BLACK_WITH_OPACITY,
  },
  footer: { flexDirection: 'row' },
  tag: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4, height: 36 },
  tagIcon: { width: 20, height: 20 },
  tagText: { ...Fonts.commonText, flexShrink: 1 },
  button: {
    justifyContent: 'center',
    width: 160,
    height: 36,
    paddingHorizontal: SMALL_DIMEN,
    paddingVertical: SMALLEST_DIMEN,
    borderRadius: 4,
  },
  buttonText: { ...Fonts.commonText, fontSize: 16, textAlign: 'center', color: Colors.WHITE },
});
