import type { PipelineBatch, PipelineEvent, Producer } from './events';

/** Sends nothing. */
export class LogProducer implements Producer {
  constructor(sendToConsole = false) {
    if (sendToConsole) LogProducer.printWelcomeMessage();
  }

  static printWelcomeMessage() {}

  async produce(event: PipelineEvent) {
    return event;
  }

  async produceBatch(batch: PipelineBatch) {
    return batch;
  }
}
