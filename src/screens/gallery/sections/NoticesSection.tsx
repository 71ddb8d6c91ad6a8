import {
  Banner,
  BaseTag,
  Box,
  EmptyState,
  HomeCard,
  Icon,
  MessageBar,
  Tag,
  Text,
} from '@ledgora/design-kit';
import { useState } from 'react';
import Svg, { Path } from 'react-native-svg';
import { Button } from '#components/button';
import { nothing, Sample } from '../Sample';

const kinds = ['highlight', 'success', 'warning', 'critical'] as const;
const action = { label: 'Add money', onPress: nothing };
const secondaryAction = { label: 'Remind me tomorrow', onPress: nothing };
const body = 'A payment of $1,200 to Coast Bakery is due. Read the <a href="#">details</a>.';

const Envelope = ({ width, height }: { width?: number; height?: number }) => (
  <Svg viewBox="0 0 6 6" width={width} height={height}>
    <Path d="M0 1h6v4H0z" fill="#8fd3b6" />
    <Path d="m0 1 3 2.4L6 1z" fill="#0a7d5a" />
  </Svg>
);

export function NoticesSection() {
  const [filters, setFilters] = useState(['This month', 'Card payments', 'Harbor Coffee']);
  const [isBarVisible, setBarVisible] = useState(true);
  return (
    <Box gap="600">
      <Sample name="filters go when they are pressed">
        <Box flexDirection="row" flexWrap="wrap" gap="200">
          {filters.map((label) => (
            <Tag
              key={label}
              label={label}
              type="filter"
              onClear={() => setFilters(filters.filter((other) => other !== label))}
            />
          ))}
        </Box>
      </Sample>
      <Sample name="tags" flexDirection="row" flexWrap="wrap">
        <Tag label="Beans" type="product" onPress={nothing} />
        <Tag label="Food" type="product_taxonomy" onPress={nothing} />
        <Tag label="Groceries" type="product_taxonomy" fromDynamicSource onPress={nothing} />
        <Tag label="A name that is longer than any screen is wide, cut at its end" type="product" />
        <BaseTag label="Own colours" leadingContent={<Icon type="tax" size="small" />} />
      </Sample>
      {kinds.map((type, index) => (
        <Sample key={type} name={`${type} banner`} style={{ marginHorizontal: -16 }}>
          <Banner
            type={type}
            title={index === 1 ? undefined : 'Your balance is low'}
            body={body}
            onDismiss={index === 2 ? undefined : nothing}
            action={index < 2 ? action : undefined}
            secondaryAction={index === 0 ? secondaryAction : undefined}
          />
        </Sample>
      ))}
      <Sample name="banners in a section">
        <HomeCard>
          <HomeCard.Section>
            {kinds.map((type) => (
              <Banner
                key={type}
                type={type}
                title="Your balance is low"
                body={body}
                marginVertical="200"
                onDismiss={nothing}
              />
            ))}
          </HomeCard.Section>
        </HomeCard>
      </Sample>
      <Sample name="message bars">
        <MessageBar
          visible={isBarVisible}
          icon="check-circle"
          title="Statement saved"
          description="You find it among your downloads"
          action={{ label: 'Open', onPress: nothing }}
          onDismiss={() => setBarVisible(false)}
        />
        <MessageBar
          visible
          description="Without a title there is room for two lines of whatever there is to say."
        />
        {!isBarVisible && (
          <Button size="small" emphasis="medium" onPress={() => setBarVisible(true)}>
            Show it again
          </Button>
        )}
      </Sample>
      <Sample name="nothing to show">
        <Box height={460}>
          <EmptyState
            icon="receipt"
            title="No receipts yet"
            description="Photograph one, and it finds its payment by itself."
            primaryAction={{ label: 'Take a photo', emphasis: 'high', onPress: nothing }}
            secondaryAction={{ label: 'How it works', emphasis: 'low', onPress: nothing }}
            footer={<Text variant="body-xs">Receipts are kept for seven years.</Text>}
          />
        </Box>
      </Sample>
      <Sample name="with a drawing, and texts at the left">
        <Box height={480}>
          <EmptyState
            illustration={Envelope}
            icon="receipt"
            alignText="left"
            title="No statements yet"
            description="The first one comes at the end of the month."
            secondaryAction={{ label: 'Ask for one now', onPress: nothing }}
          />
        </Box>
      </Sample>
      <Sample name="condensed, and while it loads">
        <Box height={260}>
          <EmptyState
            type="condensed"
            icon="search"
            title="Nothing found"
            description="Try another word."
            action={{ label: 'Clear search', onPress: nothing }}
          />
        </Box>
        <Box height={120}>
          <EmptyState loading />
        </Box>
      </Sample>
    </Box>
  );
}
NoticesSection.title = 'Notices';
