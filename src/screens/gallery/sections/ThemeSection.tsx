import { Box, Text } from '@ledgora/design-kit';
import { type ColorKey, type TextVariantKey, useValtrioTheme } from '@ledgora/design-tokens';
import type { ReactNode } from 'react';

const keys = <Group extends object>(group: Group) => Object.keys(group) as (keyof Group & string)[];

interface GroupProps {
  title: string;
  alignItems?: 'baseline' | 'flex-end';
  children: ReactNode;
}
const Group = ({ title, alignItems, children }: GroupProps) => (
  <Box gap="300">
    <Text variant="titleMedium+">{title}</Text>
    <Box flexDirection="row" flexWrap="wrap" alignItems={alignItems} gap="300">
      {children}
    </Box>
  </Box>
);

const Name = ({ children }: { children: ReactNode }) => (
  <Text variant="bodyMini" color="text-secondary" flexShrink={1}>
    {children}
  </Text>
);

/** A tile with its name below. */
const Sample = ({ name, children }: { name: string; children: ReactNode }) => (
  <Box width="30%" gap="200">
    {children}
    <Name>{name}</Name>
  </Box>
);

function Type() {
  const { textVariants } = useValtrioTheme();
  const sized = keys(textVariants).filter((name) => 'fontSize' in textVariants[name]);
  return (
    <Group title="Type" alignItems="baseline">
      {sized.map((name) => (
        <Text key={name} variant={name as TextVariantKey}>
          {name}
        </Text>
      ))}
    </Group>
  );
}

const surfaces: Record<string, ColorKey> = {
  'effects-highlight': 'surface-highlight',
  'shadow-inverse-default': 'content-primary',
};

function Effects() {
  const { effectStyles } = useValtrioTheme();
  return (
    <Group title="Borders and shadows">
      {keys(effectStyles).map((name) => (
        <Sample key={name} name={name}>
          <Box
            height={60}
            borderRadius="rounded-sm"
            backgroundColor={surfaces[name] ?? 'surface-elevated-strong'}
            style={effectStyles[name]}
          />
        </Sample>
      ))}
    </Group>
  );
}

const Corners = () => (
  <Group title="Corners">
    {keys(useValtrioTheme().borderRadii).map((name) => (
      <Sample key={name} name={name}>
        <Box height={60} borderRadius={name} backgroundColor="surface-highlight-subtle" />
      </Sample>
    ))}
  </Group>
);

function Spacing() {
  const { spacing } = useValtrioTheme();
  return (
    <Group title="Spacing" alignItems="flex-end">
      {keys(spacing)
        .sort((a, b) => spacing[a] - spacing[b])
        .map((name) => (
          <Box key={name} gap="100">
            <Box width={spacing[name]} height={spacing[name]} backgroundColor="surface-highlight" />
            <Name>{name}</Name>
          </Box>
        ))}
    </Group>
  );
}

function Colors() {
  const { colors, effectStyles } = useValtrioTheme();
  return ['surface', 'content', 'border', 'bg', 'text', 'icon', 'avatar', 'viz'].map((family) => (
    <Group key={family} title={`Colours: ${family}`}>
      {keys(colors)
        .filter((name) => name.split('-')[0] === family)
        .map((name) => (
          <Box key={name} flexDirection="row" alignItems="center" gap="200" width="47%">
            <Box
              width={24}
              height={24}
              borderRadius="rounded-xxsm"
              backgroundColor={name}
              style={effectStyles['borders-default']}
            />
            <Name>{name}</Name>
          </Box>
        ))}
    </Group>
  ));
}

/** The theme's text styles, colours and measures, side by side. */
export const ThemeSection = () => (
  <Box gap="800">
    <Type />
    <Effects />
    <Corners />
    <Spacing />
    <Colors />
  </Box>
);
ThemeSection.title = 'Theme';
