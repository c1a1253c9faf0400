import { render } from '@testing-library/react-native';
import { NetworkImage } from './NetworkImage';

test('an empty thumbnail URL falls back to the placeholder', async () => {
  const { container } = await render(
    <NetworkImage uri="/1.webp" thumbnailUrl="" placeholder={7} fit="cover" />,
  );
  const [image] = container.queryAll(({ type }) => type.includes('ExpoImage'));
  expect(image?.props.placeholder).toMatchObject([{ uri: expect.stringMatching(/./) }]);
});
