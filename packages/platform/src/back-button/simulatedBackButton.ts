import { createEvent } from '../simulator/event';

const presses = createEvent<void>();

export const backButton = { press: () => presses.emit(), onPress: presses.subscribe };
