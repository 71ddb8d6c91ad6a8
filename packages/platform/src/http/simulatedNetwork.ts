import { createSetting } from '../simulator/setting';

export type Connection = 'on' | 'off' | 'slow';
type Answerer = (request: Request) => Promise<Response>;

const connection = createSetting<Connection>('network', 'on');
let answerer: Answerer | undefined;

export const network = {
  ...connection,
  /** Answers all requests within this process, for example by `createService().fetch`. */
  connect(answer: Answerer) {
    answerer = answer;
  },
  /** Who answers instead of a server, if anybody does. */
  answerer: () => answerer,
  reset() {
    connection.reset();
    answerer = undefined;
  },
};
