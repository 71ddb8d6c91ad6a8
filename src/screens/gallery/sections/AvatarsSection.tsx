import { Avatar, Badge, Box } from '@ledgora/design-kit';
import { useState } from 'react';
import { Button } from '#components/button';
import { nothing, Sample } from '../Sample';

const sizes = ['extraSmall', 'small', 'medium', 'large'] as const;
const tones = ['highlight', 'success', 'warning', 'critical', 'attention', 'neutral'] as const;
const photo = (hue: number) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8"><path fill="hsl(${hue} 60% 75%)" d="M0 0h8v8H0z"/><path fill="hsl(${hue} 60% 25%)" d="M4 1.5a1.7 1.7 0 1 1 0 3.4 1.7 1.7 0 0 1 0-3.4zM1 8a3 2.6 0 0 1 6 0z"/></svg>`,
  )}`;

export function AvatarsSection() {
  const [hue, setHue] = useState(20);
  return (
    <Box gap="600">
      {sizes.map((size) => (
        <Sample key={size} name={size}>
          <Box flexDirection="row" alignItems="center" gap="300">
            <Avatar size={size} type="customer" name="Ann Lee" initials="AL" />
            <Avatar size={size} type="customer" name="Jo" initials="WWWW" />
            <Avatar size={size} type="customer" />
            <Avatar size={size} type="store" name="Harbor Coffee" />
            <Avatar size={size} type="account" name="Bo" initials="Bo" shadow onPress={nothing} />
            <Avatar
              size={size}
              type="customer"
              initials="AL"
              imageURI={photo(hue)}
              imageBorderColor="border"
              shadow
            />
            <Avatar size={size} type="customer" initials="AL" imageURI="data:image/png," />
          </Box>
        </Sample>
      ))}
      <Sample name="one after the other in the same place" flexDirection="row" alignItems="center">
        <Avatar size="large" type="customer" initials={hue % 200 === 20 ? 'NH' : 'HN'} />
        <Avatar size="large" type="customer" imageURI={photo(hue)} />
      </Sample>
      <Button size="small" emphasis="medium" fullWidth={false} onPress={() => setHue(hue + 100)}>
        Next person
      </Button>
      <Sample name="badges">
        {(['medium', 'low'] as const).map((emphasis) => (
          <Box key={emphasis} flexDirection="row" flexWrap="wrap" gap="200">
            {tones.map((type) => (
              <Badge key={type} type={type} text={type} emphasis={emphasis} />
            ))}
          </Box>
        ))}
      </Sample>
    </Box>
  );
}
AvatarsSection.title = 'Avatars';
