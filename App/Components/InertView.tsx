import { memo } from 'react';
import { View, type ViewProps } from 'react-native';

export type InertViewProps = Pick<ViewProps, 'style' | 'children'> & { isInert: boolean };

/**
 * A view that keyboard and screen reader can't reach while it is inert, for covered screens and neighbouring
 * pages. It is memoized because a pager renders many empty pages.
 *
 * `collapsable={false}`: otherwise Android would flatten the view, and remount the children when it becomes
 * inert.
 */
export const InertView = memo(({ isInert, ...view }: InertViewProps) => (
  <View collapsable={false} aria-hidden={isInert} {...view} />
));
