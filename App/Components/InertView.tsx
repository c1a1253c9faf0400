import { memo } from 'react';
import { View, type ViewProps } from 'react-native';

export type InertViewProps = Pick<ViewProps, 'style' | 'children'> & { isInert: boolean };

/**
 * A view that keyboard and screen reader can't reach while `isInert` is true.
 * Memoized, because a pager renders many empty pages.
 */
export const InertView = memo(({ isInert, ...view }: InertViewProps) => (
  // `collapsable={false}` prevents Android from remounting the children when `isInert` changes.
  <View collapsable={false} aria-hidden={isInert} {...view} />
));
