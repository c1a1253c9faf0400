import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';
import { AppRoot } from './App/Shell/AppRoot';

registerRootComponent(AppRoot);
// The publisher's own phone projects start it under this name.
AppRegistry.registerComponent('zabro_rn', () => AppRoot);
