import { createSetting } from '../simulator/setting';

export type Connection = 'on' | 'off' | 'slow';
type Answerer = (request: Request) => Promise<Response>;

const connection = createSetting<Connection>('network', 'on');
let answerer: Answerer | undefined;
const slowness = 2000;

export const network = {
  ...connection,
  /** Answers all requests within this process, for example by `createService().fetch`. */
  connect(answer: Answerer) {
    answerer = answer;
  },
  /** Lets a request go out: late when the network is slow, never when it is off. */
  async pass() {
    if (connection.get() === 'slow') await new Promise((resolve) => setTimeout(resolve, slowness));
    if (connection.get() === 'off') throw new Error('The simulated network is off.');
  },
  /** Who answers instead of a server, if anybody does. */
  answerer: () => answerer,
  reset() {
    connection.reset();
    answerer = undefined;
  },
};
