/*
 * Stacks a title, arbitrary content and an optional footer inside a ListItem. The items with three
 * images and with an inline video build on it and supply the content as children.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CardTitle } from '../cards/CardTitle';
import type { ItemProps } from './itemProps';
import { ListItem } from './ListItem';
import { ListItemFooter } from './ListItemFooter';

type Props = Pick<ItemProps, 'title' | 'titleColor' | 'listIndex' | 'footer' | 'hasSeparator'> & {
  /** Maximum number of title lines, 0 for no limit. */
  titleLines?: number;
  /**
   * Handles presses on the item as a whole. Content with its own press target, such as images,
   * needs its own handler.
   */
  onPress: () => void;
  /** Full-width content between the title and the footer. */
  children: ReactNode;
};

export const WideListItem = ({
  title,
  titleColor,
  listIndex,
  footer,
  hasSeparator,
  titleLines = 3,
  onPress,
  children,
}: Props) => (
  <ListItem hasSeparator={hasSeparator} onPress={onPress}>
    <CardTitle
      title={title}
      listIndex={listIndex}
      numberOfLines={titleLines}
      style={[styles.title, titleColor !== undefined && { color: titleColor }]}
    />
    {children}
    {footer && (
      <View style={styles.footer}>
        <ListItemFooter {...footer} />
      </View>
    )}
  </ListItem>
);

/**
 * The horizontal margins sit on the title and the footer instead of the container, so that the
 * children can reach both edges of the item.
 */
const styles = StyleSheet.create({
  title: { marginHorizontal: 12, marginBottom: 12 },
  footer: { marginHorizontal: 12, marginTop: 10 },
});
