export * from './otp-push-code-service';
