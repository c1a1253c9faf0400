// First: what browsers lack, and what the framework takes hold of when it loads.
import './App/Platform/BrowserOnly/idleCallbackPolyfill';
import './App/Platform/BrowserOnly/scrollEndPolyfill';
import './App/Platform/BrowserOnly/layoutPatch';
import './App/Platform/BrowserOnly/imagePatch';
import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';
import { Root } from './App/root';

registerRootComponent(Root);
// The publisher's own phone projects start it under this name.
AppRegistry.registerComponent('zabro_rn', () => Root);
