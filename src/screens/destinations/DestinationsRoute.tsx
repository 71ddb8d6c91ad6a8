import { Text } from '@ledgora/design-kit';
export const DestinationsRoute = () => <Text variant="body">destinations</Text>;
