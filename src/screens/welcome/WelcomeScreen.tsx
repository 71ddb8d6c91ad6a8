import { http } from '@ledgora/platform';
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';

export function WelcomeScreen() {
  const [said, setSaid] = useState('…');
  useEffect(() => {
    http
      .fetch('https://banking.ledgora.localhost/public/mobile_client_min_version')
      .then((answer) => answer.text())
      .then(setSaid, (error: Error) => setSaid(error.message));
  }, []);
  return (
    <View style={{ flex: 1, alignItems: 'center', justifyContent: 'center' }}>
      <Text>{said}</Text>
    </View>
  );
}
