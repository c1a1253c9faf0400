import { memo } from 'react';
import { View, type ViewProps } from 'react-native';

export type PageProps = Pick<ViewProps, 'style' | 'children'> & { isHidden: boolean };

/** Most pages of a long list are empty, and are not drawn again when the reader turns another one. */
export const Page = memo(({ isHidden, ...view }: PageProps) => (
  <View aria-hidden={isHidden} {...view} />
));
