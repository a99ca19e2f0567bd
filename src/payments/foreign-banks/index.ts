export * from './swift-bank-control-model';
