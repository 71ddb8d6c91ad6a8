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
  /** Delays a request while the network is slow, and throws while it is off. */
  async pass() {
    if (connection.get() === 'slow') await new Promise((resolve) => setTimeout(resolve, slowness));
    if (connection.get() === 'off') throw new Error('The simulated network is off.');
  },
  /** The function that answers in place of the servers, if there is one. */
  answerer: () => answerer,
  reset() {
    connection.reset();
    answerer = undefined;
  },
};
