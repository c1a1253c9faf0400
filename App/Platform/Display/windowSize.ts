import { Dimensions } from 'react-native';

const { width, height } = Dimensions.get('window');

/** The window size at launch. Width and height are swapped if the phone was in landscape. */
export const windowSize = { width, height };
