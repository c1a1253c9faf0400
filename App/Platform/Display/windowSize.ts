import { Dimensions } from 'react-native';

const { width, height } = Dimensions.get('window');

/** The room that the app had when it started; the two may be swapped when the phone lay on its side. */
export const windowSize = { width, height };
