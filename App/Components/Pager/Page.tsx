import { View, type ViewProps } from 'react-native';

export type PageProps = Pick<ViewProps, 'style' | 'children'> & { isHidden: boolean };

export const Page = ({ isHidden, ...view }: PageProps) => <View aria-hidden={isHidden} {...view} />;
