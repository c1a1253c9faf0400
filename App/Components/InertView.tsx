import { memo } from 'react';
import { View, type ViewProps } from 'react-native';

export type InertViewProps = Pick<ViewProps, 'style' | 'children'> & { isInert: boolean };

/**
 * A view that may be there while neither keyboard nor screen reader gets to it: what lies below a cover, pages
 * beside the one that is read. Most of those are empty, and are not drawn again when the reader turns a page.
 * Android would leave it out until it hides something, and then take off all that stands in it.
 */
export const InertView = memo(({ isInert, ...view }: InertViewProps) => (
  <View collapsable={false} aria-hidden={isInert} {...view} />
));
