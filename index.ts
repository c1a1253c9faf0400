// First: what browsers lack, and what the framework takes hold of when it loads.
import './App/Platform/idle';
import './App/Platform/scrollEnd';
import './App/Platform/layout';
import './App/Platform/image';
import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';
import { Root } from './App/root';

registerRootComponent(Root);
// The publisher's own phone projects start it under this name.
AppRegistry.registerComponent('zabro_rn', () => Root);
