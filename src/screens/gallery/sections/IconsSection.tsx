import {
  Box,
  FastImageBox,
  glyphNames,
  Icon,
  MobileSelectMinorIcon,
  NativeContentSizeProxy,
  Text,
} from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useState } from 'react';
import { Sample } from '../Sample';

const picture = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 6 4"><path fill="#8fd3b6" d="M0 0h6v4H0z"/><path fill="#12312b" d="m0 4 2-3 2 3 1-1 1 1z"/></svg>',
)}`;

export function IconsSection() {
  return (
    <Box gap="600">
      <Box flexDirection="row" flexWrap="wrap" gap="200">
        {glyphNames.map((name) => (
          <Box key={name} width={72} alignItems="center" gap="100">
            <Icon type={name} />
            <Text variant="bodyMicro+" color="text-secondary" textAlign="center" numberOfLines={2}>
              {name}
            </Text>
          </Box>
        ))}
      </Box>
      <Sample name="an image, and one that is missing">
        <Box flexDirection="row" gap="200">
          {[picture, 'data:image/png,'].map((uri) => (
            <FastImageBox
              key={uri}
              source={{ uri }}
              width={96}
              height={64}
              showPlaceholder
              borderRadius="medium"
              borderWidth={0.5}
              borderColor="border"
            />
          ))}
        </Box>
      </Sample>
      <Measured />
    </Box>
  );
}
IconsSection.title = 'Icons';

function Measured() {
  const { colors } = useValtrioTheme();
  const [size, setSize] = useState({ width: 0, height: 0 });
  return (
    <Sample name={`a drawing that measures ${size.width} by ${size.height}`}>
      <NativeContentSizeProxy onContentSizeChange={({ nativeEvent }) => setSize(nativeEvent)}>
        <MobileSelectMinorIcon width={40} height={40} fill={colors.icon} />
      </NativeContentSizeProxy>
    </Sample>
  );
}
