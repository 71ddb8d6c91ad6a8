export const trackingPrefixes = {
  add: 'MoveMoneyAddFunds',
  send: 'MoveMoneySend',
  transfer: 'MoveMoneyTransfer',
};
